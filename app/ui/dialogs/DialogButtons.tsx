import { CustomButton } from '../buttons/CustomButton'
import { TapButton } from '../buttons/TapButton'
import styles from './DialogButtons.module.css'

interface DialogButton {
  text: string
  /** While the promise that it gives is open, the button takes no further taps. */
  onTap: () => unknown
  /** The one that the dialog suggests. */
  primary?: boolean
}

interface DialogButtonsProps {
  buttons: DialogButton[]
  /** Coloured buttons with round ends, in place of plain texts under a thin line. */
  round?: boolean
}

/** The buttons at the lower edge of a dialog, of equal width. */
export function DialogButtons({ buttons, round }: DialogButtonsProps) {
  if (round) {
    return (
      <div className={styles.roundButtons}>
        {buttons.map(({ text, onTap, primary }) => (
          <CustomButton key={text} text={text} onTap={onTap} kind={primary ? 'primary' : 'secondary'} />
        ))}
      </div>
    )
  }
  return (
    <div className={styles.buttons}>
      {buttons.map(({ text, onTap, primary }) => (
        <TapButton key={text} className={styles.button} data-primary={primary || undefined} onTap={onTap}>
          {text}
        </TapButton>
      ))}
    </div>
  )
}
