import type { BaseController } from '../../core/BaseController'
import { CustomButton } from '../../ui/buttons/CustomButton'
import { signOut } from '../../ui/signOut'

export const SignOutButton = ({ controller }: { controller: BaseController }) => (
  <CustomButton
    text="退出登录"
    onTap={() => signOut(controller)}
    style={{ height: 50, borderRadius: 'var(--radius-large)', background: 'var(--surface)', color: 'var(--red)' }}
  />
)
