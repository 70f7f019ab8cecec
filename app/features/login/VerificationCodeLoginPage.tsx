import { observer } from 'mobx-react-lite'
import CodeIcon from '~icons/ph/shield-check'
import { useController } from '../../core/pages/NavigatorView'
import { bind } from '../../ui/fields/bind'
import { VerificationCodeTextField } from '../../ui/login/VerificationCodeTextField'
import { LoginField, LoginForm } from './LoginForm'
import { VerificationCodeLoginController } from './VerificationCodeLoginController'

export const VerificationCodeLoginPage = observer(function VerificationCodeLoginPage() {
  const controller = useController(VerificationCodeLoginController)
  return (
    <LoginForm controller={controller} phoneLabel="手机号" phoneKeyboard="phone" otherLogin={{ text: '密码登录', route: '/login' }}>
      <LoginField label="验证码" icon={<CodeIcon />}>
        <VerificationCodeTextField
          {...bind(controller, 'code')}
          phone={controller.phone}
          agreed={controller.isAgree}
          onAgreed={() => controller.setAgree(true)}
          style={{ paddingLeft: 0, fontSize: 16, fontWeight: 'normal' }}
        />
      </LoginField>
    </LoginForm>
  )
})
