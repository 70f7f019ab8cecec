import { useEffect, useState } from 'react'
import PlayIcon from '~icons/ph/play-fill'
import { useRoute } from '../../core/pages/NavigatorView'
import { navigator } from '../../core/pages/navigator'
import { showTextToast } from '../../core/pages/toast'
import { Spinner } from '../images/Spinner'
import { useVideo } from '../video/useVideo'
import { VideoSurface } from '../video/VideoSurface'
import styles from './Preview.module.css'
import type { PreviewSourceEntity } from './PreviewSourceEntity'
import { savePhotoBottomSheet } from './savePhotoBottomSheet'
import { useZoom } from './useZoom'
import type { ZoomActions } from './Zoom'

interface PreviewVideoItemProps extends Pick<ZoomActions, 'onSwipe'> {
  source: PreviewSourceEntity
  /** Whether this is the visible video. The others don't play. */
  isFocus?: boolean
  /** Whether a long press offers to save the video. */
  longPressSave?: boolean
}

/** A video in the viewer. It loads when it first becomes visible, and plays in a loop. A tap pauses and resumes it. */
export function PreviewVideoItem(props: PreviewVideoItemProps) {
  const { isFocus = true } = props
  const [wasInView, setWasInView] = useState(isFocus)
  if (isFocus && !wasInView) setWasInView(true)
  return wasInView ? <VideoItem {...props} isFocus={isFocus} /> : null
}

function VideoItem({ source, isFocus = true, longPressSave = true, onSwipe }: PreviewVideoItemProps) {
  const route = useRoute()
  const { player, state, aspect } = useVideo(source.url, { loops: true, isInView: isFocus })
  const offerToSave = () => void savePhotoBottomSheet(source.url, false)
  const zoomRef = useZoom({ isFocus, zoomsByTaps: false, onLongPress: longPressSave ? offerToSave : undefined, onSwipe })
  const hasFailed = isFocus && Boolean(state?.error)
  useEffect(() => {
    if (!hasFailed) return
    navigator.close(route)
    showTextToast('播放失败')
  }, [hasFailed, route])

  if (!player || !aspect || !state) {
    return (
      <div ref={zoomRef} className={styles.item}>
        <Spinner size={60} />
      </div>
    )
  }
  return (
    <button
      ref={zoomRef}
      type="button"
      className={styles.item}
      aria-label={state.playing ? '暂停' : '播放'}
      onClick={() => void (state.playing ? player.pause() : player.play())}
    >
      <VideoSurface player={player} />
      {!state.playing && <PlayIcon className={styles.play} />}
    </button>
  )
}
