import { useState } from 'react'
import LeaveIcon from '~icons/ph/corners-in'
import EnterIcon from '~icons/ph/corners-out'
import GearIcon from '~icons/ph/gear-fill'
import PauseIcon from '~icons/ph/pause-fill'
import PlayIcon from '~icons/ph/play-fill'
import type { VideoPlayer, VideoState } from '../../platform/video'
import { formatDuration } from './formatDuration'
import { SeekBar } from './SeekBar'
import { SpeedMenu } from './SpeedMenu'
import { useFadingControls } from './useFadingControls'
import { useFullScreen } from './useFullScreen'
import styles from './VideoControls.module.css'

interface VideoControlsProps {
  player: VideoPlayer
  state: VideoState
  aspect: number
}

/** The controls over a video. A tap shows or hides them. While the video plays, they disappear after a while. */
export function VideoControls({ player, state, aspect }: VideoControlsProps) {
  const { position, duration, playing } = state
  const [isMenuOpen, setIsMenuOpen] = useState(false)
  const controls = useFadingControls(playing && !isMenuOpen)
  const fullScreen = useFullScreen(player, aspect)
  return (
    <div
      ref={fullScreen.controlsRef}
      className={styles.controls}
      data-hidden={!controls.areShown || undefined}
      onPointerDown={controls.keep}
    >
      <button
        type="button"
        className={styles.ground}
        aria-label={controls.areShown ? '隐藏控制栏' : '显示控制栏'}
        onClick={controls.toggle}
      />
      <button type="button" className={styles.gear} aria-label="设置" onClick={() => setIsMenuOpen(true)}>
        <GearIcon />
      </button>
      <div className={styles.bar}>
        <button type="button" aria-label={playing ? '暂停' : '播放'} onClick={() => void (playing ? player.pause() : player.play())}>
          {playing ? <PauseIcon /> : <PlayIcon />}
        </button>
        <time>{formatDuration(position, duration)}</time>
        <SeekBar player={player} state={state} />
        <time>-{formatDuration(duration - position, duration)}</time>
        <button type="button" aria-label={fullScreen.isOn ? '退出全屏' : '全屏'} onClick={fullScreen.toggle}>
          {fullScreen.isOn ? <LeaveIcon /> : <EnterIcon />}
        </button>
      </div>
      {isMenuOpen && <SpeedMenu player={player} onClose={() => setIsMenuOpen(false)} />}
    </div>
  )
}
