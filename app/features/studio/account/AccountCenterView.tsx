import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import styles from './AccountCenterView.module.css'
import { DigitalAccountCenterController } from './DigitalAccountCenterController'

export const AccountCenterView = observer(function AccountCenterView() {
  const { user, logout } = useController(DigitalAccountCenterController)
  return (
    <BasePage title="账号中心">
      <section className={styles.panel}>
        <h2>管理我的账户</h2>
        <div className={styles.user}>
          <QLYNetworkImage url={user?.avatar} width={52} height={52} shape="circle" isHeadImg />
          <div>
            <strong>{user?.nickName}</strong>
            <span>ID: {user?.accountNo}</span>
          </div>
        </div>
      </section>
      <div className={styles.leave}>
        <CustomButton text="退出登录" style={{ background: 'var(--ink)' }} onTap={logout} />
      </div>
    </BasePage>
  )
})
