import { observer } from 'mobx-react-lite'
import { type ReactNode, useState } from 'react'
import UserIcon from '~icons/ph/user'
import { type PageName, pushOffNamed } from '../../core/pages/navigator'
import { CustomButton } from '../../ui/buttons/CustomButton'
import { bind } from '../../ui/fields/bind'
import { FieldButton } from '../../ui/fields/FieldButton'
import { FieldFrame } from '../../ui/fields/FieldFrame'
import { Input } from '../../ui/fields/Input'
import type { KeyboardType } from '../../ui/fields/keyboards'
import { buildBottomButton } from '../../ui/forms/buildBottomButton'
import { PrivacyTextWidget } from '../../ui/login/PrivacyTextWidget'
import { EarlierAccounts } from './EarlierAccounts'
import { LoginBackground } from './LoginBackground'
import styles from './LoginForm.module.css'
import type { LoginFormController } from './LoginFormController'

interface LoginFormProps {
  controller: LoginFormController
  phoneLabel: string
  phoneKeyboard: KeyboardType
  /** The field for the password or the SMS code. */
  children: ReactNode
  /** A link to the other login page, which receives the typed phone number. */
  otherLogin: { text: string; route: PageName }
}

export const LoginForm = observer(function LoginForm({ controller, phoneLabel, phoneKeyboard, children, otherLogin }: LoginFormProps) {
  const [isPhoneFocused, setIsPhoneFocused] = useState(false)
  const { phone, isAgree } = controller
  return (
    <LoginBackground label="登录">
      <div className={styles.page}>
        <header className={styles.header}>
          <img className={styles.logo} src="/icons/icon.svg" alt="" />
          <h1>Quillory-协作端</h1>
          <p>让法律服务触手可及</p>
        </header>
        <form className={styles.form}>
          <div className={styles.phone}>
            <LoginField label={phoneLabel} icon={<UserIcon />}>
              <Input
                {...bind(controller, 'phone')}
                aria-label={phoneLabel}
                hintText="请输入手机号"
                keyboardType={phoneKeyboard}
                autoComplete="username"
                onFocus={() => setIsPhoneFocused(true)}
                onBlur={() => setIsPhoneFocused(false)}
              />
              {phone && <FieldButton kind="clear" onTap={() => (controller.phone = '')} />}
            </LoginField>
            {isPhoneFocused && !phone && <EarlierAccounts onPick={(mobile) => (controller.phone = mobile)} />}
          </div>
          {children}
        </form>
        <PrivacyTextWidget agreed={isAgree} onChange={controller.setAgree} />
        <CustomButton text="登录" onTap={controller.passwordLogin} className={styles.logIn} />
        <footer className={styles.otherWays}>
          {buildBottomButton(otherLogin.text, () => pushOffNamed(otherLogin.route, { args: phone }))}
          {buildBottomButton('微信登录', () => void controller.openWechat())}
        </footer>
      </div>
    </LoginBackground>
  )
})

/** A text field below its label. */
export function LoginField({ label, icon, children }: { label: string; icon: ReactNode; children: ReactNode }) {
  return (
    <FieldFrame className={styles.field}>
      <span className={styles.label}>{label}</span>
      <span className={styles.box}>
        {icon}
        {children}
      </span>
    </FieldFrame>
  )
}
