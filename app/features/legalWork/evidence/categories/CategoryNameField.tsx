import { observer } from 'mobx-react-lite'
import { bind } from '../../../../ui/fields/bind'
import { buildTextField } from '../../../../ui/forms/buildTextField'
import { buildTitle } from '../../../../ui/forms/buildTitle'
import type { CategoryForm } from './CategoryForm'

interface CategoryNameFieldProps {
  form: CategoryForm
  readOnly?: boolean
  onLeave: (form: CategoryForm) => void
}

export const CategoryNameField = observer(function CategoryNameField({ form, readOnly, onLeave }: CategoryNameFieldProps) {
  return (
    <>
      {buildTitle('证据分类名称', { hasStar: false })}
      {buildTextField('请输入', {
        ...bind(form, 'name'),
        readOnly,
        textColor: readOnly ? 'var(--text-faint)' : undefined,
        enterKeyHint: 'search',
        onBlur: () => onLeave(form),
      })}
    </>
  )
})
