import type { ReactNode } from 'react'
import { DialogButtons } from './DialogButtons'
import { showDialog } from './showDialog'
import styles from './showFormDialog.module.css'

interface FormDialogOptions {
  /** Asked when the user leaves without saving. */
  mayLeave?: () => Promise<boolean>
}

/** A dialog to fill in. It closes once `save` has answered true. */
export function showFormDialog(title: string, form: ReactNode, save: () => Promise<boolean>, { mayLeave }: FormDialogOptions = {}) {
  const leave = async () => {
    if (!mayLeave || (await mayLeave())) shown.close()
  }
  const shown = showDialog(
    (close) => (
      <>
        <h2 className={styles.title}>{title}</h2>
        <div className={styles.form}>{form}</div>
        <DialogButtons
          buttons={[
            { text: '取消', onTap: leave },
            { text: '保存', onTap: async () => (await save()) && close(), primary: true },
          ]}
        />
      </>
    ),
    { label: title },
  )
  shown.route.onBack = () => void leave()
  return shown
}
