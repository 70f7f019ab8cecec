import { useLayoutEffect } from 'react'
import { toasts } from '../../core/pages/toast'
import { NoDataWidget } from './NoDataWidget'

export const tryAgainText = '获取失败，点击重试'

interface TryAgainProps {
  onTap: () => unknown
  /** In the back end's words. */
  reason?: string | null
}

/** A failure that is written where it belongs is not said over the page as well. */
export function useWrittenReason(reason: string | null | undefined) {
  useLayoutEffect(() => {
    if (reason) toasts.withdrawComplaints(reason)
  }, [reason])
}

/** In place of what has failed to come. */
export function TryAgain({ onTap, reason }: TryAgainProps) {
  useWrittenReason(reason)
  return <NoDataWidget text={tryAgainText} reason={reason} onTap={onTap} />
}
