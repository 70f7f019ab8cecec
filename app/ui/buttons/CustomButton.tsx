import type { CSSProperties, ReactNode } from 'react'
import styles from './CustomButton.module.css'
import { TapButton } from './TapButton'

interface CustomButtonProps {
  text: string
  /** If this returns a promise, the button ignores taps until it settles. */
  onTap?: () => unknown
  /** `primary`: white on blue. `secondary`: grey on light grey. `outline`: blue with a blue line. `plain`: only its text. */
  kind?: 'primary' | 'secondary' | 'outline' | 'plain'
  /** Shown before and after the text. */
  leftWidget?: ReactNode
  rightWidget?: ReactNode
  disabled?: boolean
  /** Shows the button as disabled for a moment, but keeps its focus. Taps still work, so leave out `onTap` meanwhile. */
  'aria-disabled'?: boolean
  style?: CSSProperties
  className?: string
}

/** The app's standard button. It fills the available width, unless it is `plain`. */
export function CustomButton({ text, kind = 'primary', leftWidget, rightWidget, className = '', ...button }: CustomButtonProps) {
  return (
    <TapButton {...button} className={`${styles.button} ${styles[kind]} ${className}`}>
      {leftWidget}
      <span className={styles.text}>{text}</span>
      {rightWidget}
    </TapButton>
  )
}
