import type { ReactNode } from 'react'
import styles from './SideButton.module.css'
import { TapButton } from './TapButton'

interface SideButtonProps {
  text: string
  icon: ReactNode
  isChosen?: boolean
  onTap: () => unknown
}

/** Beside the main button at a page's bottom: an icon over its name. */
export const SideButton = ({ text, icon, isChosen, onTap }: SideButtonProps) => (
  <TapButton className={styles.button} data-chosen={isChosen || undefined} onTap={onTap}>
    {icon}
    {text}
  </TapButton>
)
