import type { ReactNode } from 'react'
import styles from './FloatingButtons.module.css'
import { TapButton } from './TapButton'

interface FloatingButtonsProps {
  /** How far above the page's end, as CSS has it, where it is not the usual. */
  bottom?: string
  /** At the page's very edge, where a list that leaves 46 pixels free is never under them. */
  isDocked?: boolean
  children: ReactNode
}

/** Over the lower right corner of a page, one above the other. */
export const FloatingButtons = ({ bottom, isDocked, children }: FloatingButtonsProps) => (
  <div className={styles.place} data-docked={isDocked || undefined} style={{ bottom }}>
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
