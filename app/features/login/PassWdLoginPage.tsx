import { observer } from 'mobx-react-lite'
import LockIcon from '~icons/ph/lock-simple'
import { useController } from '../../core/pages/NavigatorView'
import { bind } from '../../ui/fields/bind'
import { LoginField, LoginForm } from './LoginForm'
import { PassWdLoginController } from './PassWdLoginController'
import { PasswordInput } from './PasswordInput'

export const PassWdLoginPage = observer(function PassWdLoginPage() {
  const controller = useController(PassWdLoginController)
  return (
    <LoginForm controller={controller} phoneLabel="账号" phoneKeyboard="account" otherLogin={{ text: '验证码登录', route: '/phoneLogin' }}>
      <LoginField label="密码" icon={<LockIcon />}>
        <PasswordInput
          {...bind(controller, 'password')}
          aria-label="密码"
          hintText="请输入密码"
          onSubmit={() => void controller.passwordLogin()}
        />
      </LoginField>
    </LoginForm>
  )
})
