import type { ReactNode } from 'react'
import styles from './Badge.module.css'

/** How much is new, in white on red. `className` says where it stands on what it belongs to. */
export const Badge = ({ className = '', children }: { className?: string; children: ReactNode }) => (
  <span className={`${styles.badge} ${className}`}>{children}</span>
)
