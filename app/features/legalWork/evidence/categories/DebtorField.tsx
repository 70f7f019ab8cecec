import { observer } from 'mobx-react-lite'
import { buildTextField } from '../../../../ui/forms/buildTextField'
import { buildTitle } from '../../../../ui/forms/buildTitle'
import type { Debtor } from './CategoryForm'

interface DebtorFieldProps {
  form: { debtor: Debtor | null }
  onChoose: () => Promise<Debtor | undefined>
}

export const DebtorField = observer(function DebtorField({ form, onChoose }: DebtorFieldProps) {
  const choose = async () => {
    form.debtor = (await onChoose()) ?? form.debtor
  }
  return (
    <>
      {buildTitle('债务人', { hasStar: false })}
      {buildTextField('请选择', { value: form.debtor?.name ?? '', onTap: choose })}
    </>
  )
})
