import type { VideoPlayer } from '../../platform/video'
import styles from './VideoSurface.module.css'

/** Shows the picture of a player as large as possible. */
export const VideoSurface = ({ player }: { player: VideoPlayer }) => (
  <div className={styles.picture} ref={(container) => container?.append(player.element)} />
)
