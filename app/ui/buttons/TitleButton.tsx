import type { ReactNode } from 'react'
import styles from './TitleButton.module.css'

interface TitleButtonProps {
  label: string
  icon: ReactNode
  onTap: () => void
}

/** An icon at the right of a page's title bar: `<BasePage right={<TitleButton label="设置" icon={<GearIcon />} onTap={…} />}>`. */
export const TitleButton = ({ label, icon, onTap }: TitleButtonProps) => (
  <button type="button" className={styles.button} aria-label={label} onClick={onTap}>
    {icon}
  </button>
)
