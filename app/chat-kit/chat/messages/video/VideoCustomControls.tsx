import SaveIcon from '~icons/ph/download-simple'
import PauseIcon from '~icons/ph/pause-fill'
import PlayIcon from '~icons/ph/play-fill'
import CloseIcon from '~icons/ph/x'
import type { VideoPlayer, VideoState } from '../../../../platform/video'
import { TapButton } from '../../../../ui/buttons/TapButton'
import { formatDuration } from '../../../../ui/video/formatDuration'
import { SeekBar } from '../../../../ui/video/SeekBar'
import styles from './VideoCustomControls.module.css'

interface VideoCustomControlsProps {
  /** Null until the player has been created. */
  player: VideoPlayer | null
  state: VideoState | null
  isHidden: boolean
  onTouch: () => void
  /** Called when the user starts or stops dragging the seek bar. */
  onSeek: (isSeeking: boolean) => void
  onSave: () => Promise<unknown>
  onClose: () => void
}

/** The controls at the lower edge of a full-screen video. */
export function VideoCustomControls({ player, state, isHidden, onTouch, onSeek, onSave, onClose }: VideoCustomControlsProps) {
  return (
    <div className={styles.controls} inert={isHidden} onPointerDown={onTouch}>
      {player && state && state.duration > 0 && !state.error && (
        <div className={styles.bar}>
          <button
            type="button"
            aria-label={state.playing ? '暂停' : '播放'}
            onClick={() => void (state.playing ? player.pause() : player.play())}
          >
            {state.playing ? <PauseIcon /> : <PlayIcon />}
          </button>
          <time>{formatDuration(state.position, state.duration)}</time>
          <div
            className={styles.seek}
            onPointerDown={() => onSeek(true)}
            onPointerUp={() => onSeek(false)}
            onPointerCancel={() => onSeek(false)}
          >
            <SeekBar player={player} state={state} />
          </div>
          <time>{formatDuration(state.duration, state.duration)}</time>
        </div>
      )}
      <div className={styles.bar}>
        <button type="button" aria-label="关闭" onClick={onClose}>
          <CloseIcon />
        </button>
        <TapButton className={styles.save} aria-label="保存到相册" onTap={onSave}>
          <SaveIcon />
        </TapButton>
      </div>
    </div>
  )
}
