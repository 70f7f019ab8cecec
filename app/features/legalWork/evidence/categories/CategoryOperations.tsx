import { observer } from 'mobx-react-lite'
import DownloadIcon from '~icons/ph/download-simple'
import EditIcon from '~icons/ph/pencil-simple'
import AddIcon from '~icons/ph/plus-circle'
import DeleteIcon from '~icons/ph/trash'
import type { EvidenceLibTypeEntity } from '../../../../records/evidence'
import { TapButton } from '../../../../ui/buttons/TapButton'
import type { EvidenceLibraryController } from '../EvidenceLibraryController'
import styles from './CategoryOperations.module.css'
import { showAddEvidenceDialog } from './showAddEvidenceDialog'
import { showEditEvidenceDialog } from './showEditEvidenceDialog'

interface CategoryOperationsProps {
  category: EvidenceLibTypeEntity
  controller: EvidenceLibraryController
}

/** The buttons of an open category. Users who don't manage it can only download. */
export const CategoryOperations = observer(function CategoryOperations({ category, controller }: CategoryOperationsProps) {
  const { isManager, downLoadEvidence, deleteEvidenceCategory } = controller
  return (
    <div className={styles.operations}>
      {isManager && (
        <>
          <button type="button" onClick={() => showEditEvidenceDialog(controller, category)}>
            <EditIcon />
            编辑
          </button>
          <button type="button" onClick={() => showAddEvidenceDialog(controller, category)}>
            <AddIcon />
            添加证据
          </button>
        </>
      )}
      <TapButton onTap={() => downLoadEvidence(category)}>
        <DownloadIcon />
        下载
      </TapButton>
      {isManager && (
        <TapButton onTap={() => deleteEvidenceCategory(category)}>
          <DeleteIcon />
          删除
        </TapButton>
      )}
    </div>
  )
})
