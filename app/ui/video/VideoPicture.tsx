import type { VideoPlayer } from '../../platform/video'
import styles from './VideoPicture.module.css'

/** Where a player's picture is seen, as large as the room allows. */
export const VideoPicture = ({ player }: { player: VideoPlayer }) => (
  <div className={styles.picture} ref={(place) => place?.append(player.element)} />
)
