import { LockableFields } from '../../core/pages/LockableFields'
import type { TextValue } from '../fields/bind'
import { FieldFrame } from '../fields/FieldFrame'
import { Input, type InputProps } from '../fields/Input'
import type { ClosingMode } from '../overlays/Overlay'
import { DialogButtons } from './DialogButtons'
import { showDialog } from './showDialog'
import styles from './showInputDialog.module.css'

interface InputDialogOptions extends Omit<InputProps, 'value' | 'onChange' | 'title'> {
  title?: string
  /** Below the field. */
  note?: string
  cancelText: string
  sureText: string
  /** Text of the confirm button while there is nothing to confirm yet. The button is disabled as long as this returns a text. */
  waitingText?: () => string | undefined
  /** Highlights the cancel button, and ignores taps that come too soon to be meant. */
  isDangerous?: boolean
  /** A light grey field instead of an underlined one. */
  isBoxed?: boolean
  closing?: ClosingMode
  /** Called by the confirm button. The dialog stays open unless this resolves to true, so that a failure keeps the text. */
  onSure: () => unknown
}

/** Asks for one line of text. `text` belongs to the caller, so it outlives the dialog. Resolves to whether the user confirmed. */
export async function showInputDialog(text: TextValue, options: InputDialogOptions): Promise<boolean> {
  const { title, note, cancelText, sureText, waitingText, isDangerous, isBoxed, closing = 'free', onSure, ...field } = options
  const { closed } = showDialog<boolean>(
    (close) => {
      const cancel = { text: cancelText, onTap: () => close(false) }
      const waiting = waitingText?.()
      const sure = { text: waiting ?? sureText, disabled: Boolean(waiting), onTap: async () => (await onSure()) === true && close(true) }
      const [first, suggested] = isDangerous ? [sure, cancel] : [cancel, sure]
      return (
        <>
          <LockableFields className={styles.body}>
            {title && <h2 className={styles.title}>{title}</h2>}
            <FieldFrame className={isBoxed ? styles.box : styles.line}>
              <Input {...text} {...field} autoFocus />
            </FieldFrame>
            {note && <p className={styles.note}>{note}</p>}
          </LockableFields>
          <DialogButtons round buttons={[first, { ...suggested, primary: true }]} />
        </>
      )
    },
    { closing, label: title ?? field.hintText, isDangerous },
  )
  return (await closed) === true
}
