import type { ReactNode } from 'react'
import styles from './TitleTextButton.module.css'

interface TitleTextButtonProps {
  text: string
  /** Shown after the text. */
  icon?: ReactNode
  disabled?: boolean
  onTap: () => unknown
}

/** A text button at the right end of a page's title bar, if an icon would not be clear. */
export const TitleTextButton = ({ text, icon, disabled, onTap }: TitleTextButtonProps) => (
  <button type="button" className={styles.button} disabled={disabled} onClick={() => void onTap()}>
    {text}
    {icon}
  </button>
)
