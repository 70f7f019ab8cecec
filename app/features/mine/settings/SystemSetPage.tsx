import { Switch } from 'antd-mobile'
import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/BasePage'
import { useController } from '../../../core/NavigatorView'
import { pushNamed } from '../../../core/navigator'
import { StorageManager } from '../../../core/StorageManager'
import { buildCardRow, RowCard } from '../RowCard'
import { SignOutButton } from '../SignOutButton'
import { buildWechatNotifyRow } from './buildWechatNotifyRow'
import { SystemSetController } from './SystemSetController'
import styles from './settings.module.css'

export const SystemSetPage = observer(function SystemSetPage() {
  const controller = useController(SystemSetController)
  const { isCodeLogin, isBindMp, isBindWechat, wxNickname } = controller
  const { attractInvestmentShowMode, setAttractInvestmentShowMode, userLoginEntity } = StorageManager
  const changeWechat = isBindWechat ? controller.wechatUnbind : controller.wechatBind
  return (
    <BasePage title="系统设置" background="#f7f8fc">
      <div className={styles.page}>
        <section>
          <h2 className={styles.caption}>账号设置</h2>
          <RowCard>
            {buildSwitchRow('允许验证码登录', isCodeLogin, controller.changeCodeLogin)}
            {buildWechatNotifyRow(isBindMp, controller.openWechatNotify)}
            {userLoginEntity?.isMerchants && buildSwitchRow('展示模式', attractInvestmentShowMode, setAttractInvestmentShowMode)}
          </RowCard>
        </section>
        <section>
          <h2 className={styles.caption}>隐私设置</h2>
          <RowCard>
            {buildCardRow('修改密码', { onTap: () => void pushNamed('/modifyLoginPassWord') })}
            {buildCardRow('注销账号', { onTap: controller.deleteAccount })}
            {buildCardRow('微信绑定', { subWidget: isBindWechat ? (wxNickname ?? '已绑定') : '未绑定', onTap: () => void changeWechat() })}
          </RowCard>
        </section>
        <SignOutButton controller={controller} />
      </div>
    </BasePage>
  )
})

const buildSwitchRow = (title: string, isOn: boolean, onChange: (isOn: boolean) => void | Promise<void>) =>
  buildCardRow(title, { subWidget: <Switch aria-label={title} checked={isOn} onChange={onChange} className={styles.switch} /> })
