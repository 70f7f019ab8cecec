import { openUserAgreement, userAgreement } from '../agreements'
import { CheckBox } from '../fields/CheckBox'
import { LinkedText } from '../LinkedText'
import styles from './PrivacyTextWidget.module.css'

interface PrivacyTextWidgetProps {
  agreed: boolean
  onChange: (agreed: boolean) => void
}

/** The checkbox for accepting the user agreement. */
export function PrivacyTextWidget({ agreed, onChange }: PrivacyTextWidgetProps) {
  return (
    <div className={styles.row}>
      <CheckBox round checked={agreed} onChange={onChange} label="已阅读并同意用户协议" />
      <span>
        <LinkedText text={`已阅读并同意${userAgreement}`} link={userAgreement} onTap={() => openUserAgreement({ color: true })} />
      </span>
    </div>
  )
}
