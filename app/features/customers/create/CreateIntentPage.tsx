import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { SendButton } from '../../../ui/buttons/SendButton'
import { FormRows } from '../../../ui/forms/FormRows'
import { FieldCard, RowCards } from '../../../ui/forms/RowCard'
import { CreateIntentController } from './CreateIntentController'

const customerFields = ['userType', 'name', 'mobile', 'clientType', 'typeLevel', 'userIssue'] as const

export function CreateIntentPage() {
  const { form, addCustomer } = useController(CreateIntentController)
  return (
    <BasePage title="建意向" right={<SendButton text="保存" send={addCustomer} inTitleBar />}>
      <RowCards>
        <FieldCard title="客户信息">
          <FormRows form={form} only={customerFields} />
        </FieldCard>
        <FieldCard title="补充信息">
          <FormRows form={form} except={customerFields} />
        </FieldCard>
      </RowCards>
    </BasePage>
  )
}
