import type { ReactNode } from 'react'
import styles from './TitleBarButton.module.css'

interface TitleBarButtonProps {
  icon: ReactNode
  label: string
  /** Only the icon shows. */
  hidesLabel?: boolean
  onTap: () => unknown
}

/** An icon over its name, at the right of a chat's title. */
export const TitleBarButton = ({ icon, label, hidesLabel, onTap }: TitleBarButtonProps) => (
  <button type="button" className={styles.button} aria-label={hidesLabel ? label : undefined} onClick={() => void onTap()}>
    {icon}
    {!hidesLabel && label}
  </button>
)
