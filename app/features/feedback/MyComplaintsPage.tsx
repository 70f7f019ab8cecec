import { BasePage } from '../../core/pages/BasePage'
import { useController } from '../../core/pages/NavigatorView'
import { SendButton } from '../../ui/buttons/SendButton'
import { FormRows } from '../../ui/forms/FormRows'
import { FieldCard, RowCards } from '../../ui/forms/RowCard'
import { MyComplaintsController } from './MyComplaintsController'

/** A form for feedback about the company's apps. */
export function MyComplaintsPage() {
  const { form, staffFeedback } = useController(MyComplaintsController)
  return (
    <BasePage title="我要反馈" bottom={<SendButton text="提交反馈" send={staffFeedback} />}>
      <RowCards>
        <FieldCard>
          <FormRows form={form} />
        </FieldCard>
      </RowCards>
    </BasePage>
  )
}
