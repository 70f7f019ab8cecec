import type { ReactNode } from 'react'
import styles from './SideButton.module.css'
import { TapButton } from './TapButton'

interface SideButtonProps {
  text: string
  icon: ReactNode
  isChosen?: boolean
  onTap: () => unknown
}

/** A button beside the main button at the bottom of a page: an icon above its text. */
export const SideButton = ({ text, icon, isChosen, onTap }: SideButtonProps) => (
  <TapButton className={styles.button} data-chosen={isChosen || undefined} onTap={onTap}>
    {icon}
    {text}
  </TapButton>
)
