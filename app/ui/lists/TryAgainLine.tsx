import { observer } from 'mobx-react-lite'
import type { SingleAnswer } from '../../core/answers/SingleAnswer'
import { TapButton } from '../buttons/TapButton'
import { tryAgainText, useWrittenReason } from './TryAgain'
import styles from './TryAgainLine.module.css'

export type AskedAgain = Pick<SingleAnswer<unknown>, 'isOutdated' | 'status' | 'failure' | 'read'>

/** Shown below outdated content that could not be updated. */
export const TryAgainLine = observer(function TryAgainLine({ answer }: { answer: AskedAgain }) {
  const { isOutdated, status, failure, read } = answer
  const isShown = isOutdated && status === 'failed'
  useWrittenReason(isShown ? failure : null)
  if (!isShown) return null
  return (
    <TapButton className={styles.line} aria-label={tryAgainText} onTap={() => read()}>
      {failure ? `${failure}，点击重试` : tryAgainText}
    </TapButton>
  )
})
