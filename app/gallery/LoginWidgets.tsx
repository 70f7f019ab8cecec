/*
 * Shows the parts of the login forms working together on one observable state. An account picked
 * from the history becomes the phone number that the code field receives.
 */
import { observer, useLocalObservable } from 'mobx-react-lite'
import { bind } from '../ui/fields/bind'
import { buildBottomButton } from '../ui/forms/buildBottomButton'
import { LoginHistoryWidget } from '../ui/login/LoginHistoryWidget'
import { PrivacyTextWidget } from '../ui/login/PrivacyTextWidget'
import { VerificationCodeTextField } from '../ui/login/VerificationCodeTextField'
import { Section } from './Section'
import styles from './WidgetsPage.module.css'

export const LoginWidgets = observer(function LoginWidgets() {
  // `agreed` is shared: the code field can set it through `onAgreed`, and the privacy line shows
  // the change at once. The privacy line can also take the consent back.
  const login = useLocalObservable(() => ({ phone: '13800000001', code: '', agreed: false }))
  return (
    <Section title="登录">
      <LoginHistoryWidget onPick={(mobile) => (login.phone = mobile)} />
      <VerificationCodeTextField
        {...bind(login, 'code')}
        phone={login.phone}
        agreed={login.agreed}
        onAgreed={() => (login.agreed = true)}
      />
      <PrivacyTextWidget agreed={login.agreed} onChange={(agreed) => (login.agreed = agreed)} />
      <div className={styles.row}>
        {buildBottomButton('密码登录', () => {})}
        {buildBottomButton('微信登录', () => {})}
      </div>
    </Section>
  )
})
