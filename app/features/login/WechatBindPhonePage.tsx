import { observer } from 'mobx-react-lite'
import { BasePage } from '../../core/pages/BasePage'
import { useController } from '../../core/pages/NavigatorView'
import { CustomButton } from '../../ui/buttons/CustomButton'
import { bind } from '../../ui/fields/bind'
import { FieldButton } from '../../ui/fields/FieldButton'
import { Input } from '../../ui/fields/Input'
import { VerificationCodeTextField } from '../../ui/login/VerificationCodeTextField'
import { TabBar } from '../../ui/tabs/TabBar'
import { PasswordInput } from './PasswordInput'
import { WechatBindPhoneController } from './WechatBindPhoneController'
import styles from './WechatBindPhonePage.module.css'

const tabs = ['密码绑定', '验证码绑定']

export const WechatBindPhonePage = observer(function WechatBindPhonePage() {
  const controller = useController(WechatBindPhoneController)
  const { phone, bindType } = controller
  return (
    <BasePage
      title="微信绑定手机号"
      bottom={<CustomButton text="确定" disabled={!controller.canBind} onTap={controller.bindPhone} className={styles.bind} />}
    >
      <form className={styles.page}>
        <TabBar tabs={tabs} index={bindType} onChange={(index) => (controller.bindType = index)} scrolls className={styles.tabs} />
        <div className={styles.box}>
          <Input {...bind(controller, 'phone')} hintText="请输入手机号" keyboardType="phone" autoComplete="username" />
          {phone && <FieldButton kind="clear" onTap={() => (controller.phone = '')} />}
        </div>
        <div className={styles.box}>
          {bindType === 0 ? (
            <PasswordInput {...bind(controller, 'password')} hintText="请输入密码" />
          ) : (
            <VerificationCodeTextField
              {...bind(controller, 'code')}
              phone={phone}
              agreed
              style={{ paddingLeft: 0, fontSize: 16, fontWeight: 'normal' }}
            />
          )}
        </div>
      </form>
    </BasePage>
  )
})
