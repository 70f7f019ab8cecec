import { LockableFields } from '../../../../core/pages/LockableFields'
import { DialogButtons } from '../../../../ui/dialogs/DialogButtons'
import { showDialog } from '../../../../ui/dialogs/showDialog'
import type { TextValue } from '../../../../ui/fields/bind'
import { FieldFrame } from '../../../../ui/fields/FieldFrame'
import { Input } from '../../../../ui/fields/Input'
import { ClosableHeader } from '../../../../ui/overlays/ClosableHeader'
import styles from './showEditRemarkDialog.module.css'

/** Asks for a remark. Closes once `submit` has resolved to true. */
export const showEditRemarkDialog = (remark: TextValue, submit: () => unknown, title = '编辑备注') =>
  showDialog(
    (close) => (
      <>
        <ClosableHeader title={title} onClose={close} />
        <LockableFields className={styles.content}>
          <FieldFrame className={styles.remark}>
            <Input {...remark} hintText="请填写备注" maxLines={5} />
          </FieldFrame>
        </LockableFields>
        <DialogButtons round buttons={[{ text: '提交备注', onTap: async () => (await submit()) === true && close(), primary: true }]} />
      </>
    ),
    { label: title },
  )
