import { observer } from 'mobx-react-lite'
import { BasePage } from '../../core/pages/BasePage'
import { useController } from '../../core/pages/NavigatorView'
import { CustomButton } from '../../ui/buttons/CustomButton'
import { bind } from '../../ui/fields/bind'
import { FieldFrame } from '../../ui/fields/FieldFrame'
import { RowCard } from '../../ui/forms/RowCard'
import { ModifyLoginPassWordController } from './ModifyLoginPassWordController'
import styles from './ModifyLoginPassWordPage.module.css'
import { PasswordInput } from './PasswordInput'

export const ModifyLoginPassWordPage = observer(function ModifyLoginPassWordPage() {
  const controller = useController(ModifyLoginPassWordController)
  const { isForced, updatePassword } = controller
  return (
    <BasePage title="修改密码" showBack={!isForced} bottom={<CustomButton text="提交" onTap={updatePassword} />}>
      <form className={styles.page}>
        {isForced && (
          <p className={styles.notice}>
            您的账号因长时间未重置密码，触发了账号风控
            <br />
            为了保障您的账号安全，请您修改密码后重新登录
          </p>
        )}
        <RowCard>
          <FieldFrame className={styles.row}>
            旧密码
            <PasswordInput {...bind(controller, 'oldPassword')} aria-label="旧密码" hintText="请输入" />
          </FieldFrame>
          <FieldFrame className={styles.row}>
            新密码
            <PasswordInput {...bind(controller, 'newPassword')} aria-label="新密码" hintText="请输入" autoComplete="new-password" />
          </FieldFrame>
        </RowCard>
      </form>
    </BasePage>
  )
})
