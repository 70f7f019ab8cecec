import { useEffect, useRef, useState } from 'react'
import PlayIcon from '~icons/ph/play-fill'
import FailureIcon from '~icons/ph/warning-circle'
import { useRoute } from '../../../../core/pages/NavigatorView'
import { navigator } from '../../../../core/pages/navigator'
import { app } from '../../../../platform/app'
import { Spinner } from '../../../../ui/images/Spinner'
import { useZoom } from '../../../../ui/media/useZoom'
import { useFadingControls } from '../../../../ui/video/useFadingControls'
import { useVideo } from '../../../../ui/video/useVideo'
import { VideoPicture } from '../../../../ui/video/VideoPicture'
import { VideoCustomControls } from './VideoCustomControls'
import styles from './VideoScreen.module.css'

interface VideoScreenProps {
  /** A web address, or the path of a file on the phone. */
  url: string
  /** Puts the video into the gallery, and tells the user how that went. */
  onSave: () => Promise<unknown>
}

/** Plays a video over the whole screen, until it is closed or pulled away. */
export const openVideoScreen = (video: VideoScreenProps) => navigator.show(<VideoScreen {...video} />)

function VideoScreen({ url, onSave }: VideoScreenProps) {
  const route = useRoute()
  const screen = useRef<HTMLDivElement>(null)
  const { player, value } = useVideo(url)
  const [isSeeking, setIsSeeking] = useState(false)
  const isPlaying = Boolean(value?.playing)
  const controls = useFadingControls(isPlaying && !isSeeking)
  useEffect(() => {
    void app.allowOrientations('portraitUp', 'portraitDown', 'landscapeLeft', 'landscapeRight')
    return () => void app.allowOrientations('portraitUp', 'portraitDown')
  }, [])

  const zoomed = useZoom({
    isFocus: true,
    zoomsByTaps: false,
    onTap() {
      if (!isPlaying) void player?.play()
      controls.toggle()
    },
    onPull: (way) => screen.current!.style.setProperty('--pulled', String(Math.min(1, Math.abs(way) / 300))),
  })
  const isWaiting = !value || value.buffering
  return (
    <div ref={screen} className={styles.screen} role="dialog" aria-modal="true" aria-label="视频">
      <div ref={zoomed} className={styles.picture}>
        <div>{player && <VideoPicture player={player} />}</div>
      </div>
      <div className={styles.state}>
        {value?.error ? (
          <FailureIcon role="img" aria-label="视频无法播放" />
        ) : isWaiting ? (
          <Spinner size={40} />
        ) : (
          !isPlaying && !isSeeking && <PlayIcon className={styles.play} />
        )}
      </div>
      <VideoCustomControls
        player={player}
        value={value}
        isHidden={!controls.areShown}
        onTouch={controls.keep}
        onSeek={setIsSeeking}
        onSave={onSave}
        onClose={() => navigator.close(route)}
      />
    </div>
  )
}
