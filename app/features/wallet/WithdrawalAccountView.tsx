import { observer } from 'mobx-react-lite'
import { BasePage } from '../../core/pages/BasePage'
import { useController } from '../../core/pages/NavigatorView'
import { SendButton } from '../../ui/buttons/SendButton'
import { FormRows } from '../../ui/forms/FormRows'
import { FieldCard, RowCards } from '../../ui/forms/RowCard'
import { DataPlaceholder } from '../../ui/lists/DataPlaceholder'
import { TabBar } from '../../ui/tabs/TabBar'
import { WithdrawalAccountController } from './WithdrawalAccountController'
import styles from './WithdrawalAccountView.module.css'

export const WithdrawalAccountView = observer(function WithdrawalAccountView() {
  const controller = useController(WithdrawalAccountController)
  const { tab, selectTab, info, isBound, save } = controller
  return (
    <BasePage
      label="提现账户"
      title={<TabBar tabs={['支付宝', '微信']} index={tab} onChange={selectTab} />}
      barBackground="#ffffff"
      barColor="var(--text)"
      bottom={info.value && <SendButton text={isBound ? '修改账户' : '绑定账户'} send={save} />}
    >
      {info.value ? <Account controller={controller} /> : <DataPlaceholder source={info} rows={4} />}
    </BasePage>
  )
})

const Account = observer(function Account({ controller: { tab, form } }: { controller: WithdrawalAccountController }) {
  if (tab === 1) {
    return (
      <RowCards>
        <FormRows form={form} only={['wechatCode']} />
      </RowCards>
    )
  }
  return (
    <RowCards>
      <FieldCard>
        <FormRows form={form} only={['alipayName', 'alipayAccount']} />
      </FieldCard>
      <FormRows form={form} only={['alipayCode']} />
      <p className={styles.note}>提示:请正确填写收款人的支付宝账户和真实的收款人姓名，否则将无法正常收款</p>
    </RowCards>
  )
})
