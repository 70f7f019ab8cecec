import type { ReactNode } from 'react'
import styles from './TitleBarButton.module.css'

interface TitleBarButtonProps {
  icon: ReactNode
  label: string
  /** Shows only the icon. Screen readers still read the label. */
  hidesLabel?: boolean
  onTap: () => unknown
}

/** A button on the right of a chat's title bar, with its label below the icon. */
export const TitleBarButton = ({ icon, label, hidesLabel, onTap }: TitleBarButtonProps) => (
  <button type="button" className={styles.button} aria-label={hidesLabel ? label : undefined} onClick={() => void onTap()}>
    {icon}
    {!hidesLabel && label}
  </button>
)
