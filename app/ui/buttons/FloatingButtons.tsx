import type { ReactNode } from 'react'
import styles from './FloatingButtons.module.css'
import { TapButton } from './TapButton'

interface FloatingButtonsProps {
  /** CSS length from the bottom of the page, if not the default. */
  bottom?: string
  /** Attaches the buttons to the right edge of the page. Rows behind the buttons need 46 pixels of padding at the right. */
  isDocked?: boolean
  children: ReactNode
}

/** A column of buttons over the lower right corner of a page. */
export const FloatingButtons = ({ bottom, isDocked, children }: FloatingButtonsProps) => (
  <div className={styles.place} data-docked={isDocked || undefined} style={{ bottom }}>
    {children}
  </div>
)

interface FloatingButtonProps {
  icon?: ReactNode
  /** A few characters, below the icon or instead of it. */
  text?: string
  /** Accessible name of a button without `text`. */
  label?: string
  /** Draws the button white on blue. */
  isMain?: boolean
  onTap?: () => unknown
}

export const FloatingButton = ({ icon, text, label, isMain, onTap }: FloatingButtonProps) => (
  <TapButton className={styles.button} data-main={isMain || undefined} aria-label={label} onTap={onTap}>
    {icon}
    {text && <span className={styles.text}>{text}</span>}
  </TapButton>
)
