import type { ReactNode } from 'react'
import styles from './TitleTextButton.module.css'

interface TitleTextButtonProps {
  text: string
  /** Behind the text. */
  icon?: ReactNode
  disabled?: boolean
  onTap: () => unknown
}

/** Words at the right of a page's title bar, where an icon would not say it. */
export const TitleTextButton = ({ text, icon, disabled, onTap }: TitleTextButtonProps) => (
  <button type="button" className={styles.button} disabled={disabled} onClick={() => void onTap()}>
    {text}
    {icon}
  </button>
)
