import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { SendButton } from '../../../ui/buttons/SendButton'
import { FormRows } from '../../../ui/forms/FormRows'
import { RowCard, RowCards } from '../../../ui/forms/RowCard'
import { RealAuthController } from './RealAuthController'

export function RealAuthPage() {
  const { form, authenticate } = useController(RealAuthController)
  return (
    <BasePage title="实名认证" bottom={<SendButton text="下一步" send={authenticate} />}>
      <RowCards>
        <RowCard>
          <FormRows form={form} look="rows" />
        </RowCard>
      </RowCards>
    </BasePage>
  )
}
