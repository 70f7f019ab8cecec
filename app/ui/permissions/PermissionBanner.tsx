import { useSwipeAway } from '../overlays/useSwipeAway'
import styles from './PermissionBanner.module.css'

interface PermissionBannerProps {
  title: string
  message: string
  onLeave: () => void
}

/** A note at the top of the screen, which a finger pushes away. */
export function PermissionBanner({ title, message, onLeave }: PermissionBannerProps) {
  return (
    <div className={styles.banner} role="status" {...useSwipeAway('up', onLeave)}>
      <strong>{title}</strong>
      <p>{message}</p>
    </div>
  )
}
