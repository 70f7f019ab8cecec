import { Spinner } from '../images/Spinner'
import { useVideo } from './useVideo'
import { VideoControls } from './VideoControls'
import { VideoPicture } from './VideoPicture'
import styles from './VideoPlayWidget.module.css'

/** Plays a video inside a page, from the web or from the phone: `<VideoPlayWidget videoUrl={video.url} />`. */
export function VideoPlayWidget({ videoUrl }: { videoUrl: string }) {
  const { player, value, aspect } = useVideo(videoUrl)
  if (value?.error) {
    return (
      <div className={styles.failure} role="alert">
        <strong>视频加载失败</strong>
        <span>{value.error}</span>
      </div>
    )
  }
  if (!player || !value || !aspect) {
    return (
      <div className={styles.waiting}>
        <Spinner size={40} />
      </div>
    )
  }
  return (
    <div className={styles.frame} style={{ aspectRatio: aspect }}>
      <VideoPicture player={player} />
      <VideoControls player={player} value={value} aspect={aspect} />
    </div>
  )
}
