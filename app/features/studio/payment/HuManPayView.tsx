import { observer } from 'mobx-react-lite'
import { timeText } from '../../../core/helpers/timeText'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { decimalText } from '../../../records/mapping'
import { CardRow, RowCard, RowCards } from '../../../ui/forms/RowCard'
import { PayButton } from '../../../ui/payments/PayButton'
import { PaymentMethods } from '../../../ui/payments/PaymentMethods'
import { HuManPayController } from './HuManPayController'
import styles from './HuManPayView.module.css'

export const HuManPayView = observer(function HuManPayView() {
  const controller = useController(HuManPayController)
  const { order, selectedPayType, payment, getOrderSnPay } = controller
  const price = order?.price == null ? '' : decimalText(order.price)
  return (
    <BasePage title="支付" bottom={<PayButton text="去支付" isAwaited={payment.isAwaited} onTap={getOrderSnPay} />}>
      <p className={styles.amount}>
        <strong>¥{price}</strong>
        订单金额
      </p>
      <RowCards>
        <RowCard>
          <CardRow title="付费项目" subWidget={order?.name} />
          <CardRow title="购买时间" subWidget={timeText(order?.createTime)} />
          <CardRow title="应付费用" subWidget={`${price}元`} />
        </RowCard>
        <PaymentMethods
          methods={order?.paymentTypeResVoList ?? []}
          chosen={selectedPayType}
          onChoose={(method) => {
            controller.selectedPayType = method
          }}
        />
      </RowCards>
    </BasePage>
  )
})
