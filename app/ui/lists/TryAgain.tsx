import { NoDataWidget } from './NoDataWidget'

export const tryAgainText = '获取失败，点击重试'

interface TryAgainProps {
  onTap: () => unknown
  /** In the back end's words. */
  reason?: string | null
}

/** In place of what has failed to come. */
export const TryAgain = ({ onTap, reason }: TryAgainProps) => <NoDataWidget text={tryAgainText} reason={reason} onTap={onTap} />
