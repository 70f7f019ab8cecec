import { useRef } from 'react'
import type { VideoPlayer, VideoValue } from '../../platform/video'
import styles from './VideoControls.module.css'

/** The video stands still while the finger looks for a place in it. */
export function SeekBar({ player, value: { position, duration, playing } }: { player: VideoPlayer; value: VideoValue }) {
  const goesOn = useRef(false)
  const seek = (seconds: number) => void player.seek(seconds)
  /** Not from the end, where the video would begin anew. */
  const goOn = () => goesOn.current && !player.element.ended && void player.play()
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
        goesOn.current = playing
        void player.pause()
      }}
      onPointerUp={goOn}
      onPointerCancel={goOn}
      onChange={(event) => seek(event.target.valueAsNumber)}
    />
  )
}
