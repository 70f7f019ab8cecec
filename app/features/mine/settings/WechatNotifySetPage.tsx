import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { RowCard, RowCards } from '../../../ui/forms/RowCard'
import { WechatNotifyRow } from './WechatNotifyRow'
import { WechatNotifySetController } from './WechatNotifySetController'
import styles from './WechatNotifySetPage.module.css'

export const WechatNotifySetPage = observer(function WechatNotifySetPage() {
  const { isBindMp, toggle } = useController(WechatNotifySetController)
  return (
    <BasePage title="微信通知">
      <RowCards>
        <RowCard>
          <WechatNotifyRow isBindMp={isBindMp} onTap={toggle} />
        </RowCard>
        <div className={styles.note}>
          <strong>开启微信通知后，可收到以下提醒</strong>
          <p>·群内未读消息类提醒</p>
          <p>·平台活动、平台通知类提醒</p>
        </div>
      </RowCards>
    </BasePage>
  )
})
