import { observer } from 'mobx-react-lite'
import type { RemoteValue } from '../../core/remoteValues/RemoteValue'
import { TapButton } from '../buttons/TapButton'
import { tryAgainText, useDismissErrorToast } from './TryAgain'
import styles from './TryAgainLine.module.css'

export type RetryableValue = Pick<RemoteValue<unknown>, 'isOutdated' | 'status' | 'failure' | 'load'>

/** Shown below outdated content that could not be updated. */
export const TryAgainLine = observer(function TryAgainLine({ source }: { source: RetryableValue }) {
  const { isOutdated, status, failure, load } = source
  const isShown = isOutdated && status === 'failed'
  useDismissErrorToast(isShown ? failure : null)
  if (!isShown) return null
  return (
    <TapButton className={styles.line} aria-label={tryAgainText} onTap={() => load()}>
      {failure ? `${failure}，点击重试` : tryAgainText}
    </TapButton>
  )
})
