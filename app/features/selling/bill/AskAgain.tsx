import { observer } from 'mobx-react-lite'
import { TapButton } from '../../../ui/buttons/TapButton'
import styles from './AskAgain.module.css'
import type { LookUp } from './LookUp'

/** Appears if a lookup has failed, to retry it. */
export const AskAgain = observer(function AskAgain({ lookUp, text }: { lookUp: LookUp<any, any>; text: string }) {
  if (lookUp.status !== 'failed') return null
  return (
    <TapButton className={styles.again} onTap={() => lookUp.read()}>
      {text}，点击重试
    </TapButton>
  )
})
