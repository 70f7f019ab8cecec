import { observable } from 'mobx'
import { observer } from 'mobx-react-lite'
import type { EvidenceLibKeywordsList } from '../../../../records/evidence'
import { showFormDialog } from '../../../../ui/dialogs/showFormDialog'
import { bind } from '../../../../ui/fields/bind'
import { FieldFrame } from '../../../../ui/fields/FieldFrame'
import { Input } from '../../../../ui/fields/Input'
import type { EvidenceLibraryController } from '../EvidenceLibraryController'
import styles from './showRemarkDialog.module.css'

export function showRemarkDialog({ addEvidenceRemark }: EvidenceLibraryController, item: EvidenceLibKeywordsList) {
  const form = observable({ remark: item.remark ?? '' })
  showFormDialog('备注', <RemarkField form={form} />, () => addEvidenceRemark(item, form.remark))
}

const RemarkField = observer(function RemarkField({ form }: { form: { remark: string } }) {
  return (
    <FieldFrame className={styles.field}>
      <Input {...bind(form, 'remark')} hintText="请输入备注" maxLines={10} autoFocus />
    </FieldFrame>
  )
})
