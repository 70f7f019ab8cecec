import { useSwipeAway } from '../overlays/useSwipeAway'
import styles from './PermissionBanner.module.css'

interface PermissionBannerProps {
  title: string
  message: string
  onLeave: () => void
}

/** Duration of the closing animation. */
const glideMs = 180

/** A note at the top of the screen that can be swiped away. */
export function PermissionBanner({ title, message, onLeave }: PermissionBannerProps) {
  return (
    <div className={styles.banner} role="status" {...useSwipeAway('up', () => setTimeout(onLeave, glideMs))}>
      <strong>{title}</strong>
      <p>{message}</p>
    </div>
  )
}
