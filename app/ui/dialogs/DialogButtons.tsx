import { lockFields } from '../../core/pages/lockFields'
import { useRoute } from '../../core/pages/NavigatorView'
import { CustomButton } from '../buttons/CustomButton'
import { TapButton } from '../buttons/TapButton'
import styles from './DialogButtons.module.css'

interface DialogButton {
  text: string
  /** If this returns a promise, the button ignores taps until it settles. */
  onTap: () => unknown
  /** Highlights the button that the dialog suggests. */
  primary?: boolean
  disabled?: boolean
}

interface DialogButtonsProps {
  buttons: DialogButton[]
  /** Coloured buttons with round ends, instead of plain texts below a thin line. */
  round?: boolean
}

/**
 * Buttons of equal width at the bottom of a dialog. While a promise returned by `onTap` is pending, fields inside a
 * `LockableFields` are disabled, so that the sent data is the data that was shown at the tap.
 */
export function DialogButtons({ buttons, round }: DialogButtonsProps) {
  const route = useRoute()
  const lockFieldsDuring = (onTap: DialogButton['onTap']) => () => {
    const result = onTap()
    return result instanceof Promise ? lockFields(route, result) : result
  }
  if (round) {
    return (
      <div className={styles.roundButtons}>
        {buttons.map(({ text, onTap, primary, disabled }) => (
          <CustomButton
            key={text}
            text={text}
            onTap={lockFieldsDuring(onTap)}
            kind={primary ? 'primary' : 'secondary'}
            disabled={disabled}
          />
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
          onTap={disabled ? undefined : lockFieldsDuring(onTap)}
        >
          {text}
        </TapButton>
      ))}
    </div>
  )
}
