import { useEffect, useState } from 'react'
import PlayIcon from '~icons/ph/play-fill'
import FailureIcon from '~icons/ph/warning-circle'
import { useRoute } from '../../../../core/pages/NavigatorView'
import { navigator } from '../../../../core/pages/navigator'
import { app } from '../../../../platform/app'
import { Spinner } from '../../../../ui/images/Spinner'
import { useZoom } from '../../../../ui/media/useZoom'
import { Overlay } from '../../../../ui/overlays/Overlay'
import { useFadingControls } from '../../../../ui/video/useFadingControls'
import { useVideo } from '../../../../ui/video/useVideo'
import { VideoSurface } from '../../../../ui/video/VideoSurface'
import { VideoCustomControls } from './VideoCustomControls'
import styles from './VideoScreen.module.css'

interface VideoScreenProps {
  /** A web address, or the path of a file on the phone. */
  url: string
  /** Saves the video to the gallery, and shows a toast with the result. */
  onSave: () => Promise<unknown>
}

/** Plays a video in full screen, until the user closes it or swipes it away. */
export const openVideoScreen = (video: VideoScreenProps) => navigator.show(<VideoScreen {...video} />)

function VideoScreen({ url, onSave }: VideoScreenProps) {
  const route = useRoute()
  const { player, state } = useVideo(url)
  const [isSeeking, setIsSeeking] = useState(false)
  const isPlaying = Boolean(state?.playing)
  const controls = useFadingControls(isPlaying && !isSeeking)
  useEffect(() => {
    void app.allowOrientations('portraitUp', 'portraitDown', 'landscapeLeft', 'landscapeRight')
    return () => void app.allowOrientations('portraitUp', 'portraitDown')
  }, [])

  const zoomArea = useZoom({
    isFocus: true,
    zoomsByTaps: false,
    onTap() {
      if (!isPlaying) void player?.play()
      controls.toggle()
    },
  })
  const isWaiting = !state || state.buffering
  const closeScreen = () => navigator.close(route)
  return (
    <Overlay
      closing="guarded"
      label="视频"
      card={{ className: styles.screen }}
      onLeave={closeScreen}
      content={() => (
        <>
          <div ref={zoomArea} className={styles.picture}>
            <div>{player && <VideoSurface player={player} />}</div>
          </div>
          <div className={styles.state}>
            {state?.error ? (
              <FailureIcon role="img" aria-label="视频无法播放" />
            ) : isWaiting ? (
              <Spinner size={40} />
            ) : (
              !isPlaying && !isSeeking && <PlayIcon className={styles.play} />
            )}
          </div>
          <VideoCustomControls
            player={player}
            state={state}
            isHidden={!controls.areShown}
            onTouch={controls.keep}
            onSeek={setIsSeeking}
            onSave={onSave}
            onClose={closeScreen}
          />
        </>
      )}
    />
  )
}
