import type { ReactNode } from 'react'
import { LockableFields } from '../../core/pages/LockableFields'
import { areFieldsLocked } from '../../core/pages/lockFields'
import { navigator } from '../../core/pages/navigator'
import { DialogButtons } from './DialogButtons'
import { showDialog } from './showDialog'
import styles from './showFormDialog.module.css'

interface FormDialogOptions {
  /** Called when the user leaves without saving. The dialog closes if this resolves to true. */
  mayLeave?: () => Promise<boolean>
}

/** A dialog with a form. It closes once `save` resolves to true. */
export function showFormDialog(title: string, form: ReactNode, save: () => Promise<boolean>, { mayLeave }: FormDialogOptions = {}) {
  const leave = async () => {
    const isSending = areFieldsLocked(dialog.route)
    if (isSending || !mayLeave || (await mayLeave())) dialog.close()
  }
  const dialog = showDialog(
    () => (
      <>
        <h2 className={styles.title}>{title}</h2>
        <LockableFields className={styles.form}>{form}</LockableFields>
        <DialogButtons
          buttons={[
            { text: '取消', onTap: leave },
            { text: '保存', onTap: async () => (await save()) && navigator.closeWithDialogs(dialog.route), primary: true },
          ]}
        />
      </>
    ),
    { label: title },
  )
  dialog.route.onBack = () => void leave()
  return dialog
}
