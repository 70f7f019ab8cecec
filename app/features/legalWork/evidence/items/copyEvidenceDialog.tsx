import { observer } from 'mobx-react-lite'
import type { EvidenceLibKeywordsList } from '../../../../records/evidence'
import { showFormDialog } from '../../../../ui/dialogs/showFormDialog'
import { buildTextField } from '../../../../ui/forms/buildTextField'
import { buildTitle } from '../../../../ui/forms/buildTitle'
import { EvidenceFrame } from '../EvidenceFrame'
import type { EvidenceLibraryController } from '../EvidenceLibraryController'
import styles from './copyEvidenceDialog.module.css'

/** Copies a piece of evidence to another category. */
export function copyEvidenceDialog(controller: EvidenceLibraryController, item: EvidenceLibKeywordsList) {
  showFormDialog(
    '复制证据',
    <>
      <TargetField controller={controller} />
      <div className={styles.preview}>
        <EvidenceFrame item={item} />
      </div>
    </>,
    () => controller.copyEvidence(item),
  )
}

const TargetField = observer(function TargetField({ controller }: { controller: EvidenceLibraryController }) {
  const { copyCategory, chooseCopyCategory } = controller
  return (
    <>
      {buildTitle('证据分类', { hasStar: false })}
      {buildTextField('请选择证据分类', { value: copyCategory?.value ?? '', onTap: chooseCopyCategory })}
    </>
  )
})
