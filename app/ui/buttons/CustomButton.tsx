import type { CSSProperties, ReactNode } from 'react'
import styles from './CustomButton.module.css'
import { TapButton } from './TapButton'

interface CustomButtonProps {
  text: string
  /** While the promise that it gives is open, the button takes no further taps. */
  onTap?: () => unknown
  /** `primary`: white on blue. `secondary`: grey on light grey. `outline`: blue with a blue line. `plain`: only its text. */
  kind?: 'primary' | 'secondary' | 'outline' | 'plain'
  /** Before and after the text. */
  leftWidget?: ReactNode
  rightWidget?: ReactNode
  disabled?: boolean
  /** In place of `disabled` for a while, so that the button keeps the focus. `onTap` is left out meanwhile. */
  'aria-disabled'?: boolean
  /** Sizes, spacing and colours of its own. */
  style?: CSSProperties
  className?: string
}

/** The app's button, the one to take: as wide as the room it is given. */
export function CustomButton({ text, kind = 'primary', leftWidget, rightWidget, className = '', ...button }: CustomButtonProps) {
  return (
    <TapButton {...button} className={`${styles.button} ${styles[kind]} ${className}`}>
      {leftWidget}
      <span className={styles.text}>{text}</span>
      {rightWidget}
    </TapButton>
  )
}
