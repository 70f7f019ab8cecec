import { hold } from '../../core/pages/hold'
import { useRoute } from '../../core/pages/NavigatorView'
import { CustomButton } from '../buttons/CustomButton'
import { TapButton } from '../buttons/TapButton'
import styles from './DialogButtons.module.css'

interface DialogButton {
  text: string
  /** While the promise that it gives is open, the button takes no further taps. */
  onTap: () => unknown
  /** The one that the dialog suggests. */
  primary?: boolean
  disabled?: boolean
}

interface DialogButtonsProps {
  buttons: DialogButton[]
  /** Coloured buttons with round ends, in place of plain texts under a thin line. */
  round?: boolean
}

/**
 * The buttons at the lower edge of a dialog, of equal width. What is filled in above them, in a `Held`, stands still while one
 * of them is at work: what goes out is then what stood there at the tap.
 */
export function DialogButtons({ buttons, round }: DialogButtonsProps) {
  const route = useRoute()
  const holding = (onTap: DialogButton['onTap']) => () => {
    const work = onTap()
    return work instanceof Promise ? hold(route, work) : work
  }
  if (round) {
    return (
      <div className={styles.roundButtons}>
        {buttons.map(({ text, onTap, primary, disabled }) => (
          <CustomButton key={text} text={text} onTap={holding(onTap)} kind={primary ? 'primary' : 'secondary'} disabled={disabled} />
        ))}
      </div>
    )
  }
  return (
    <div className={styles.buttons}>
      {buttons.map(({ text, onTap, primary, disabled }) => (
        <TapButton
          key={text}
          className={styles.button}
          data-primary={primary || undefined}
          aria-disabled={disabled}
          onTap={disabled ? undefined : holding(onTap)}
        >
          {text}
        </TapButton>
      ))}
    </div>
  )
}
