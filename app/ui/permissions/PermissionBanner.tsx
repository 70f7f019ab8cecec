import { useSwipeAway } from '../overlays/useSwipeAway'
import styles from './PermissionBanner.module.css'

interface PermissionBannerProps {
  title: string
  message: string
  onLeave: () => void
}

/** As long as it glides out of sight. */
const glideMs = 180

/** A note at the top of the screen, which a finger pushes away. */
export function PermissionBanner({ title, message, onLeave }: PermissionBannerProps) {
  return (
    <div className={styles.banner} role="status" {...useSwipeAway('up', () => setTimeout(onLeave, glideMs))}>
      <strong>{title}</strong>
      <p>{message}</p>
    </div>
  )
}
