import type { ReactNode } from 'react'
import styles from './Badge.module.css'

interface BadgeProps {
  /** Says where it stands on what it belongs to. */
  className?: string
}

/** How much is new, in white on red. */
export const Badge = ({ className = '', children }: BadgeProps & { children: ReactNode }) => (
  <span className={`${styles.badge} ${className}`}>{children}</span>
)

/** How many messages are unread. Each new number draws it anew, so that an animation of its own plays again. */
export function UnreadBadge({ count, className }: BadgeProps & { count: number }) {
  if (count < 1) return null
  return (
    <Badge key={count} className={className}>
      {count > 99 ? '99+' : count}
    </Badge>
  )
}
