import type { ReactNode } from 'react'
import styles from './FloatingButtons.module.css'
import { TapButton } from './TapButton'

interface FloatingButtonsProps {
  /** How far above the page's end, as CSS has it, where it is not the usual. */
  bottom?: string
  children: ReactNode
}

/** Over the lower right corner of a page, one above the other. */
export const FloatingButtons = ({ bottom, children }: FloatingButtonsProps) => (
  <div className={styles.place} style={{ bottom }}>
    {children}
  </div>
)

interface FloatingButtonProps {
  icon?: ReactNode
  /** A few letters below the icon, or in its place. */
  text?: string
  /** What it does, where no text says it. */
  label?: string
  /** White on blue. */
  isMain?: boolean
  onTap?: () => unknown
}

export const FloatingButton = ({ icon, text, label, isMain, onTap }: FloatingButtonProps) => (
  <TapButton className={styles.button} data-main={isMain || undefined} aria-label={label} onTap={onTap}>
    {icon}
    {text && <span className={styles.text}>{text}</span>}
  </TapButton>
)
