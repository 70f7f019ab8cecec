import { BasePage } from '../../../core/pages/BasePage'
import { SendButton } from '../../../ui/buttons/SendButton'
import type { Form } from '../../../ui/forms/Form'
import { FormRows } from '../../../ui/forms/FormRows'
import { RowCard, RowCards } from '../../../ui/forms/RowCard'

interface AddressFormPageProps {
  title: string
  address: { form: Form<any>; save: () => Promise<boolean> }
}

/** The page around an address form: for the user's addresses, or for the recipient of an order. */
export const AddressFormPage = ({ title, address: { form, save } }: AddressFormPageProps) => (
  <BasePage title={title} bottom={<SendButton text="保存" send={save} />}>
    <RowCards>
      <RowCard>
        <FormRows form={form} look="rows" />
      </RowCard>
    </RowCards>
  </BasePage>
)
