import { useRef } from 'react'
import type { VideoPlayer, VideoState } from '../../platform/video'
import styles from './VideoControls.module.css'

/** The progress bar of a video. While the user drags the bar, the video is paused. */
export function SeekBar({ player, state: { position, duration, playing } }: { player: VideoPlayer; state: VideoState }) {
  const wasPlaying = useRef(false)
  const seek = (seconds: number) => void player.seek(seconds)
  /** Does not resume at the end, because the video would start again. */
  const resume = () => wasPlaying.current && !player.element.ended && void player.play()
  return (
    <input
      type="range"
      className={styles.seekBar}
      aria-label="播放进度"
      min={0}
      max={duration}
      step="any"
      value={position}
      style={{ '--played': `${(position / duration) * 100}%` } as React.CSSProperties}
      onPointerDown={() => {
        wasPlaying.current = playing
        void player.pause()
      }}
      onPointerUp={resume}
      onPointerCancel={resume}
      onChange={(event) => seek(event.target.valueAsNumber)}
    />
  )
}
