import { observer } from 'mobx-react-lite'
import { showFormDialog } from '../../../../ui/dialogs/showFormDialog'
import { bind } from '../../../../ui/fields/bind'
import { FieldFrame } from '../../../../ui/fields/FieldFrame'
import { Input } from '../../../../ui/fields/Input'
import styles from './showRemarkDialog.module.css'

export const showRemarkDialog = (form: { remark: string }, save: () => Promise<boolean>) =>
  showFormDialog('备注', <RemarkField form={form} />, save)

const RemarkField = observer(function RemarkField({ form }: { form: { remark: string } }) {
  return (
    <FieldFrame className={styles.field}>
      <Input {...bind(form, 'remark')} hintText="请输入备注" maxLines={10} autoFocus />
    </FieldFrame>
  )
})
