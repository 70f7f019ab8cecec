import { observer } from 'mobx-react-lite'
import { StorageManager } from '../../../core/account/StorageManager'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { pushNamed } from '../../../core/pages/navigator'
import { buildSwitchRow } from '../../../ui/forms/buildSwitchRow'
import { buildCardRow, RowCard, RowCards } from '../../../ui/forms/RowCard'
import { SignOutButton } from '../SignOutButton'
import { buildWechatNotifyRow } from './buildWechatNotifyRow'
import { SystemSetController } from './SystemSetController'

export const SystemSetPage = observer(function SystemSetPage() {
  const controller = useController(SystemSetController)
  const { isCodeLogin, isBindMp, isBindWechat, wxNickname } = controller
  const { attractInvestmentShowMode, setAttractInvestmentShowMode, userLoginEntity } = StorageManager
  const wechatName = isBindWechat ? (wxNickname ?? '已绑定') : '未绑定'
  // Who comes back from WeChat without an answer can go there again.
  const changeWechat = isBindWechat ? controller.wechatUnbind : () => void controller.wechatBind()
  return (
    <BasePage title="系统设置" background="var(--ground-settings)">
      <RowCards>
        <RowCard title="账号设置">
          {buildSwitchRow('允许验证码登录', isCodeLogin, controller.changeCodeLogin)}
          {buildWechatNotifyRow(isBindMp, controller.openWechatNotify)}
          {userLoginEntity?.isMerchants && buildSwitchRow('展示模式', attractInvestmentShowMode, setAttractInvestmentShowMode)}
        </RowCard>
        <RowCard title="隐私设置">
          {buildCardRow('修改密码', { onTap: () => void pushNamed('/modifyLoginPassWord') })}
          {buildCardRow('注销账号', { onTap: controller.deleteAccount })}
          {buildCardRow('微信绑定', { subWidget: isBindWechat !== null && wechatName, onTap: changeWechat })}
        </RowCard>
        <SignOutButton controller={controller} />
      </RowCards>
    </BasePage>
  )
})
