import { Spinner } from '../images/Spinner'
import { useVideo } from './useVideo'
import { VideoControls } from './VideoControls'
import styles from './VideoPlayWidget.module.css'
import { VideoSurface } from './VideoSurface'

/** Plays a video inside a page, from the web or from the phone: `<VideoPlayWidget videoUrl={video.url} />`. */
export function VideoPlayWidget({ videoUrl }: { videoUrl: string }) {
  const { player, state, aspect } = useVideo(videoUrl)
  if (state?.error) {
    return (
      <div className={styles.failure} role="alert">
        <strong>视频加载失败</strong>
        <span>{state.error}</span>
      </div>
    )
  }
  if (!player || !state || !aspect) {
    return (
      <div className={styles.waiting}>
        <Spinner size={40} />
      </div>
    )
  }
  return (
    <div className={styles.frame} style={{ aspectRatio: aspect }}>
      <VideoSurface player={player} />
      <VideoControls player={player} state={state} aspect={aspect} />
    </div>
  )
}
