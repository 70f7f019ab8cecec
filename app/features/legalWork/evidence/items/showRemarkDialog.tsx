import { observable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { watchPlace } from '../../../../core/pages/navigator'
import type { EvidenceLibKeywordsList } from '../../../../records/evidence'
import { showFormDialog } from '../../../../ui/dialogs/showFormDialog'
import { bind } from '../../../../ui/fields/bind'
import { FieldFrame } from '../../../../ui/fields/FieldFrame'
import { Input } from '../../../../ui/fields/Input'
import type { EvidenceLibraryController } from '../EvidenceLibraryController'
import styles from './showRemarkDialog.module.css'

export async function showRemarkDialog({ evidenceNow, addEvidenceRemark }: EvidenceLibraryController, item: EvidenceLibKeywordsList) {
  const isHere = watchPlace()
  const now = await evidenceNow(item)
  if (!now || !isHere()) return
  const before = now.remark ?? ''
  const form = observable({ remark: before })
  showFormDialog('备注', <RemarkField form={form} />, () => addEvidenceRemark(item, form.remark, before))
}

const RemarkField = observer(function RemarkField({ form }: { form: { remark: string } }) {
  return (
    <FieldFrame className={styles.field}>
      <Input {...bind(form, 'remark')} hintText="请输入备注" maxLines={10} autoFocus />
    </FieldFrame>
  )
})
