import { observer } from 'mobx-react-lite'
import PlayIcon from '~icons/ph/play-circle-fill'
import StopIcon from '~icons/ph/stop-circle-fill'
import type { Playback } from './Playback'
import styles from './PlayMark.module.css'

interface PlayMarkProps {
  playback: Playback
  whose: unknown
  url: string | null | undefined
  name: string
}

/** Plays a voice's sample and counts its seconds. */
export const PlayMark = observer(function PlayMark({ playback, whose, url, name }: PlayMarkProps) {
  const isPlaying = playback.playing === whose
  return (
    <button
      type="button"
      className={styles.mark}
      aria-label={`${isPlaying ? '停止' : '播放'}${name}`}
      onClick={(event) => {
        event.stopPropagation()
        void playback.toggle(whose, url)
      }}
    >
      {isPlaying ? <StopIcon /> : <PlayIcon />}
      <span className={styles.wave} data-playing={isPlaying || undefined}>
        <i />
        <i />
        <i />
        <i />
      </span>
      {isPlaying && <b>{playback.seconds}"</b>}
    </button>
  )
})
