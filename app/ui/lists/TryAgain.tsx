import { NoDataWidget } from './NoDataWidget'

export const tryAgainText = '获取失败，点击重试'

/** In place of what has failed to come. */
export const TryAgain = ({ onTap }: { onTap: () => unknown }) => <NoDataWidget text={tryAgainText} onTap={onTap} />
