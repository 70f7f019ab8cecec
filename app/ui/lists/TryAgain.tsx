import { useLayoutEffect } from 'react'
import { toasts } from '../../core/pages/toast'
import { NoDataWidget } from './NoDataWidget'

export const tryAgainText = '获取失败，点击重试'

interface TryAgainProps {
  onTap: () => unknown
  /** The message of the back end. */
  reason?: string | null
}

/** Removes the toast about a failure that the page itself shows. */
export function useDismissErrorToast(reason: string | null | undefined) {
  useLayoutEffect(() => {
    if (reason) toasts.removeErrors(reason)
  }, [reason])
}

/** Shown instead of content that failed to load. */
export function TryAgain({ onTap, reason }: TryAgainProps) {
  useDismissErrorToast(reason)
  return <NoDataWidget text={tryAgainText} reason={reason} onTap={onTap} />
}
