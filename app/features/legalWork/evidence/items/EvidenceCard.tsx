import { observer } from 'mobx-react-lite'
import CopyIcon from '~icons/ph/copy'
import DeleteIcon from '~icons/ph/trash'
import { type EvidenceLibKeywordsList, evidenceTypes } from '../../../../records/evidence'
import { CustomButton } from '../../../../ui/buttons/CustomButton'
import { TapButton } from '../../../../ui/buttons/TapButton'
import { EvidenceFrame } from '../EvidenceFrame'
import type { EvidenceLibraryController } from '../EvidenceLibraryController'
import { copyEvidenceDialog } from './copyEvidenceDialog'
import { downloadEvidence } from './downloadEvidence'
import styles from './EvidenceCard.module.css'

interface EvidenceCardProps {
  item: EvidenceLibKeywordsList
  controller: EvidenceLibraryController
}

const smallButton = { flex: 'none', width: 'auto', height: 28, fontSize: 12 }

/** A piece of evidence with the buttons that the user may use. */
export const EvidenceCard = observer(function EvidenceCard({ item, controller }: EvidenceCardProps) {
  const { isManager, deleteEvidence, addEvidenceRemark } = controller
  const icons = (
    <div className={styles.icons}>
      <button type="button" aria-label="复制证据" onClick={() => copyEvidenceDialog(controller, item)}>
        <CopyIcon />
      </button>
      {isManager && (
        <TapButton aria-label="删除证据" onTap={() => deleteEvidence(item)}>
          <DeleteIcon />
        </TapButton>
      )}
    </div>
  )
  const buttons = (
    <>
      {isManager && <CustomButton text="备注" kind="outline" style={smallButton} onTap={() => addEvidenceRemark(item)} />}
      {item.evidenceType !== evidenceTypes.text && (
        <CustomButton text="下载" kind="outline" style={smallButton} onTap={() => downloadEvidence(item)} />
      )}
    </>
  )
  return <EvidenceFrame item={item} icons={icons} buttons={buttons} />
})
