import { observer } from 'mobx-react-lite'
import PlayIcon from '~icons/ph/play-circle-fill'
import StopIcon from '~icons/ph/stop-circle-fill'
import styles from './PlayButton.module.css'
import type { Playback } from './Playback'

interface PlayButtonProps {
  playback: Playback
  soundId: unknown
  url: string | null | undefined
  name: string
}

/** Plays a voice's sample and counts its seconds. */
export const PlayButton = observer(function PlayButton({ playback, soundId, url, name }: PlayButtonProps) {
  const isPlaying = playback.playing === soundId
  return (
    <button
      type="button"
      className={styles.mark}
      aria-label={`${isPlaying ? '停止' : '播放'}${name}`}
      onClick={(event) => {
        event.stopPropagation()
        void playback.toggle(soundId, url)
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
