import type { VideoPlayer } from '../../platform/video'
import styles from './VideoPicture.module.css'

/** Shows the picture of a player as large as possible. */
export const VideoPicture = ({ player }: { player: VideoPlayer }) => (
  <div className={styles.picture} ref={(container) => container?.append(player.element)} />
)
