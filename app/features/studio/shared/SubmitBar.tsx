import { domains } from '../../../core/requests/domains'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { Agreements } from './Agreements'
import styles from './SubmitBar.module.css'

interface SubmitBarProps {
  text: string
  onSubmit: () => Promise<unknown>
}

/** Has something made, at the price it names, and says what users promise with it. */
export const SubmitBar = ({ text, onSubmit }: SubmitBarProps) => (
  <div className={styles.bar}>
    <CustomButton text={text} onTap={onSubmit} />
    <Agreements pages={[['《使用者承诺须知》', domains.voiceCloneNoticeUrl]]} />
  </div>
)
