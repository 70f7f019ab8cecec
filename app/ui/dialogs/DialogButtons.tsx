import { useRef } from 'react'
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

/**
 * The buttons at the lower edge of a dialog, of equal width. What stands above them is held still while one of them is at
 * work: what goes out is then what stood there at the tap.
 */
export function DialogButtons({ buttons, round }: DialogButtonsProps) {
  const row = useRef<HTMLDivElement>(null)
  const holding = (onTap: DialogButton['onTap']) => () => {
    const work = onTap()
    const form = row.current?.previousElementSibling as HTMLElement | null | undefined
    if (!form || !(work instanceof Promise)) return work
    form.inert = true
    return work.finally(() => {
      form.inert = false
    })
  }
  if (round) {
    return (
      <div ref={row} className={styles.roundButtons}>
        {buttons.map(({ text, onTap, primary }) => (
          <CustomButton key={text} text={text} onTap={holding(onTap)} kind={primary ? 'primary' : 'secondary'} />
        ))}
      </div>
    )
  }
  return (
    <div ref={row} className={styles.buttons}>
      {buttons.map(({ text, onTap, primary }) => (
        <TapButton key={text} className={styles.button} data-primary={primary || undefined} onTap={holding(onTap)}>
          {text}
        </TapButton>
      ))}
    </div>
  )
}
