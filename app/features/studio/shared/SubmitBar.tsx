import { domains } from '../../../core/requests/domains'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { Agreements } from './Agreements'
import styles from './SubmitBar.module.css'

interface SubmitBarProps {
  text: string
  onSubmit: () => Promise<unknown>
}

/** The button to order a work, with its price and a link to the terms. */
export const SubmitBar = ({ text, onSubmit }: SubmitBarProps) => (
  <div className={styles.bar}>
    <CustomButton text={text} onTap={onSubmit} />
    <Agreements pages={[['《使用者承诺须知》', domains.voiceCloneNoticeUrl]]} />
  </div>
)
