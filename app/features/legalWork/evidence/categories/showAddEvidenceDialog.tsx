import { observer } from 'mobx-react-lite'
import type { EvidenceLibTypeEntity } from '../../../../records/evidence'
import { showFormDialog } from '../../../../ui/dialogs/showFormDialog'
import { buildTextField } from '../../../../ui/forms/buildTextField'
import { buildTitle } from '../../../../ui/forms/buildTitle'
import type { EvidenceLibraryController } from '../EvidenceLibraryController'
import { FileUploads } from '../uploads/FileUploads'
import { PhotoUploads } from '../uploads/PhotoUploads'
import { CategoryForm } from './CategoryForm'
import { CategoryNameField } from './CategoryNameField'
import { getManagedTypes } from './CategoryType'
import { DebtorField } from './DebtorField'

/** Creates a category, or adds evidence to an existing one. */
export function showAddEvidenceDialog(controller: EvidenceLibraryController, category?: EvidenceLibTypeEntity) {
  const { forms, shownType, uploads } = controller
  void uploads.uploadAll()
  const form = category ? new CategoryForm(shownType, category) : forms.createEmptyForm()
  showFormDialog(
    '新增分类',
    <>
      {getManagedTypes().length > 1 && <TypeField form={form} onChoose={category ? undefined : forms.chooseType} />}
      <CategoryNameField form={form} readOnly={category !== undefined} onLeave={forms.getEvidenceDetail} />
      <DebtorField form={form} onChoose={forms.chooseDebtor} />
      <PhotoUploads uploads={uploads} />
      <FileUploads uploads={uploads} />
    </>,
    () => controller.addEvidence(form),
  )
}

interface TypeFieldProps {
  form: CategoryForm
  onChoose?: (form: CategoryForm) => Promise<void>
}

const TypeField = observer(function TypeField({ form, onChoose }: TypeFieldProps) {
  const fieldProps = onChoose ? { onTap: () => onChoose(form) } : { textColor: 'var(--text-faint)' }
  return (
    <>
      {buildTitle('证据类别', { hasStar: false })}
      {buildTextField('请选择证据类别', { value: form.type?.name ?? '', ...fieldProps })}
    </>
  )
})
