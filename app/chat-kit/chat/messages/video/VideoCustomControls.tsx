import SaveIcon from '~icons/ph/download-simple'
import PauseIcon from '~icons/ph/pause-fill'
import PlayIcon from '~icons/ph/play-fill'
import CloseIcon from '~icons/ph/x'
import type { VideoPlayer, VideoValue } from '../../../../platform/video'
import { TapButton } from '../../../../ui/buttons/TapButton'
import { formatDuration } from '../../../../ui/video/formatDuration'
import { SeekBar } from '../../../../ui/video/SeekBar'
import styles from './VideoCustomControls.module.css'

interface VideoCustomControlsProps {
  /** Null until the player has been created. */
  player: VideoPlayer | null
  value: VideoValue | null
  isHidden: boolean
  onTouch: () => void
  /** Called when the user starts or stops dragging the seek bar. */
  onSeek: (isSeeking: boolean) => void
  onSave: () => Promise<unknown>
  onClose: () => void
}

/** The controls at the lower edge of a full-screen video. */
export function VideoCustomControls({ player, value, isHidden, onTouch, onSeek, onSave, onClose }: VideoCustomControlsProps) {
  return (
    <div className={styles.controls} inert={isHidden} onPointerDown={onTouch}>
      {player && value && value.duration > 0 && !value.error && (
        <div className={styles.bar}>
          <button
            type="button"
            aria-label={value.playing ? '暂停' : '播放'}
            onClick={() => void (value.playing ? player.pause() : player.play())}
          >
            {value.playing ? <PauseIcon /> : <PlayIcon />}
          </button>
          <time>{formatDuration(value.position, value.duration)}</time>
          <div
            className={styles.seek}
            onPointerDown={() => onSeek(true)}
            onPointerUp={() => onSeek(false)}
            onPointerCancel={() => onSeek(false)}
          >
            <SeekBar player={player} value={value} />
          </div>
          <time>{formatDuration(value.duration, value.duration)}</time>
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
