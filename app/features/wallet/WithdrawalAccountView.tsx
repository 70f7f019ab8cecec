import { observer } from 'mobx-react-lite'
import { BasePage } from '../../core/pages/BasePage'
import { useController } from '../../core/pages/NavigatorView'
import { SendButton } from '../../ui/buttons/SendButton'
import { bind } from '../../ui/fields/bind'
import { buildTextField } from '../../ui/forms/buildTextField'
import { buildTitle } from '../../ui/forms/buildTitle'
import { FieldCard, RowCards } from '../../ui/forms/RowCard'
import { UntilRead } from '../../ui/lists/UntilRead'
import { TabBar } from '../../ui/tabs/TabBar'
import { PaymentCode } from './PaymentCode'
import { WithdrawalAccountController } from './WithdrawalAccountController'
import styles from './WithdrawalAccountView.module.css'

export const WithdrawalAccountView = observer(function WithdrawalAccountView() {
  const controller = useController(WithdrawalAccountController)
  const { tab, selectTab, info, isBound, save } = controller
  return (
    <BasePage
      title={<TabBar tabs={['支付宝', '微信']} index={tab} onChange={selectTab} />}
      barBackground="#ffffff"
      barColor="var(--text)"
      bottom={info.value && <SendButton text={isBound ? '修改账户' : '绑定账户'} send={save} />}
    >
      {info.value ? <Account controller={controller} /> : <UntilRead answer={info} rows={4} />}
    </BasePage>
  )
})

const Account = observer(function Account({ controller }: { controller: WithdrawalAccountController }) {
  const { tab, alipayCode, wechatCode, pickCode } = controller
  const info = controller.info.value
  if (tab === 1) {
    return (
      <RowCards>
        <PaymentCode app="微信" picked={wechatCode} bound={info?.wechatPaymentCodeUrl} onPick={() => pickCode('wechatCode')} />
      </RowCards>
    )
  }
  return (
    <RowCards>
      <FieldCard>
        {buildTitle('收款人姓名', { hasStar: false })}
        {buildTextField('请输入支付宝收款人姓名', bind(controller, 'alipayName'))}
        {buildTitle('支付宝账号', { hasStar: false })}
        {buildTextField('请输入要绑定的支付宝账号', { ...bind(controller, 'alipayAccount'), keyboardType: 'account' })}
      </FieldCard>
      <PaymentCode app="支付宝" picked={alipayCode} bound={info?.aliPaymentCodeUrl} onPick={() => pickCode('alipayCode')} />
      <p className={styles.note}>提示:请正确填写收款人的支付宝账户和真实的收款人姓名，否则将无法正常收款</p>
    </RowCards>
  )
})
