import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { CardRow, RowCard, RowCards } from '../../../ui/forms/RowCard'
import { DataPlaceholder } from '../../../ui/lists/DataPlaceholder'
import { Price } from '../../../ui/Price'
import { PayButton } from '../../../ui/payments/PayButton'
import { PaymentMethods } from '../../../ui/payments/PaymentMethods'
import { PayController } from './PayController'

export const PayPage = observer(function PayPage() {
  const { args, methods, chosen, choose, payment, payShop } = useController(PayController)
  return (
    <BasePage title="收银台" bottom={<PayButton text="立即支付" isAwaited={payment.isAwaited} onTap={payShop} />}>
      <RowCards>
        <RowCard>
          <CardRow title="订单编号" subWidget={args.orderNo} />
          <CardRow title="应付金额" subWidget={<Price fen={args.price} />} />
        </RowCard>
        {methods.value && <PaymentMethods methods={methods.value} chosen={chosen} onChoose={choose} />}
      </RowCards>
      {!methods.value && <DataPlaceholder source={methods} />}
    </BasePage>
  )
})
