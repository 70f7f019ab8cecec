import type { ReactNode } from 'react'
import { navigator } from '../../core/navigator'
import { DialogButtons } from './DialogButtons'
import { showDialog } from './showDialog'
import styles from './showFormDialog.module.css'

/** A dialog to fill in. It closes once `save` has answered true. */
export function showFormDialog(title: string, form: ReactNode, save: () => Promise<boolean>) {
  navigator.banner?.close() // it would lie over the buttons
  return showDialog(
    (close) => (
      <>
        <h2 className={styles.title}>{title}</h2>
        <div className={styles.form}>{form}</div>
        <DialogButtons
          buttons={[
            { text: '取消', onTap: () => close() },
            { text: '保存', onTap: async () => (await save()) && close(), primary: true },
          ]}
        />
      </>
    ),
    { label: title },
  )
}
