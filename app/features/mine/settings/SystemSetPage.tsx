import { observer } from 'mobx-react-lite'
import { StorageManager } from '../../../core/account/StorageManager'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { pushNamed } from '../../../core/pages/navigator'
import { CardRow, RowCard, RowCards } from '../../../ui/forms/RowCard'
import { SwitchRow } from '../../../ui/forms/SwitchRow'
import { SignOutButton } from '../SignOutButton'
import { SystemSetController } from './SystemSetController'
import { WechatNotifyRow } from './WechatNotifyRow'

const changeShowMode = (isOn: boolean) => {
  StorageManager.attractInvestmentShowMode = isOn
}

export const SystemSetPage = observer(function SystemSetPage() {
  const controller = useController(SystemSetController)
  const { isCodeLogin, isBindMp, isBindWechat, wxNickname } = controller
  const wechatName = isBindWechat ? (wxNickname ?? '已绑定') : '未绑定'
  // Returns no promise, because the row would ignore taps until WeChat responds, and WeChat may never respond.
  const changeWechat = isBindWechat ? controller.wechatUnbind : () => void controller.wechatBind()
  return (
    <BasePage title="系统设置" background="var(--ground-settings)">
      <RowCards>
        <RowCard title="账号设置">
          <SwitchRow title="允许验证码登录" isOn={isCodeLogin} onChange={controller.changeCodeLogin} />
          <WechatNotifyRow isBindMp={isBindMp} onTap={controller.openWechatNotify} />
          {StorageManager.userLoginEntity?.isMerchants && (
            <SwitchRow title="展示模式" isOn={StorageManager.attractInvestmentShowMode} onChange={changeShowMode} />
          )}
        </RowCard>
        <RowCard title="隐私设置">
          <CardRow title="修改密码" onTap={() => void pushNamed('/modifyLoginPassWord')} />
          <CardRow title="注销账号" onTap={controller.deleteAccount} />
          <CardRow title="微信绑定" subWidget={isBindWechat !== null && wechatName} onTap={changeWechat} />
        </RowCard>
        <SignOutButton controller={controller} />
      </RowCards>
    </BasePage>
  )
})
