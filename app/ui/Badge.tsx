import type { ReactNode } from 'react'
import styles from './Badge.module.css'

interface BadgeProps {
  /** Positions the badge. */
  className?: string
}

/** A red badge with white text. */
export const Badge = ({ className = '', children }: BadgeProps & { children: ReactNode }) => (
  <span className={`${styles.badge} ${className}`}>{children}</span>
)

/** A number, such as that of unread messages. `key` remounts the badge for each number, so that a CSS animation plays again. */
export function UnreadBadge({ count, className }: BadgeProps & { count: number }) {
  if (count < 1) return null
  return (
    <Badge key={count} className={className}>
      {count > 99 ? '99+' : count}
    </Badge>
  )
}
