import { observer } from 'mobx-react-lite'
import { TapButton } from '../../../ui/buttons/TapButton'
import type { LookUp } from './LookUp'
import styles from './LookUpRetry.module.css'

/** Appears if a lookup has failed, to retry it. */
export const LookUpRetry = observer(function LookUpRetry({ lookUp, text }: { lookUp: LookUp<any, any>; text: string }) {
  if (lookUp.status !== 'failed') return null
  return (
    <TapButton className={styles.again} onTap={() => lookUp.load()}>
      {text}，点击重试
    </TapButton>
  )
})
