import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { SendButton } from '../../../ui/buttons/SendButton'
import { FormRows } from '../../../ui/forms/FormRows'
import { FieldCard, RowCards } from '../../../ui/forms/RowCard'
import { BillRefundController } from './BillRefundController'

export const BillRefundPage = observer(function BillRefundPage() {
  const { form, send } = useController(BillRefundController)
  return (
    <BasePage title="申请退款" bottom={<SendButton text="提交申请" send={send} />}>
      <RowCards>
        <FieldCard>
          <FormRows form={form} />
        </FieldCard>
      </RowCards>
    </BasePage>
  )
})
