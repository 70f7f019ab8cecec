import type { EvidenceLibTypeEntity } from '../../../../records/evidence'
import { showFormDialog } from '../../../../ui/dialogs/showFormDialog'
import type { EvidenceLibraryController } from '../EvidenceLibraryController'
import { CategoryForm } from './CategoryForm'
import { CategoryNameField } from './CategoryNameField'
import { DebtorField } from './DebtorField'

export function showEditEvidenceDialog(controller: EvidenceLibraryController, category: EvidenceLibTypeEntity) {
  const { getEvidenceDetail, chooseDebtor } = controller.forms
  const form = new CategoryForm(controller.shownType, category)
  showFormDialog(
    '编辑证据分类',
    <>
      <CategoryNameField form={form} onLeave={getEvidenceDetail} />
      <DebtorField form={form} onChoose={chooseDebtor} />
    </>,
    () => controller.updateEvidenceCategory(form),
  )
}
