import { useEffect, useState } from 'react'
import CheckIcon from '~icons/ph/check-bold'
import { useRoute } from '../../core/pages/NavigatorView'
import type { VideoPlayer } from '../../platform/video'
import { decimalText } from '../../records/mapping'
import styles from './SpeedMenu.module.css'

const speeds = [0.25, 0.5, 0.75, 1, 1.25, 1.5, 1.75, 2]
const speedText = (speed: number) => `${decimalText(speed)}x${speed === 1 ? ' (默认)' : ''}`
const title = '播放倍速选择'

/** A menu in two steps: first the settings, then the speeds. The back key closes it. */
export function SpeedMenu({ player, onClose }: { player: VideoPlayer; onClose: () => void }) {
  const route = useRoute()
  const [showsSpeeds, showSpeeds] = useState(false)
  useEffect(() => {
    const { onBack } = route
    route.onBack = onClose
    return () => {
      route.onBack = onBack
    }
  }, [route, onClose])
  const choose = async (speed: number) => {
    await player.setSpeed(speed)
    onClose()
  }
  return (
    <>
      <button type="button" className={styles.beside} aria-label="关闭" onClick={onClose} />
      <div className={styles.menu} role="menu" aria-label={showsSpeeds ? title : '倍速设置'}>
        <h2>{showsSpeeds ? title : '倍速设置'}</h2>
        {!showsSpeeds && (
          <button type="button" role="menuitem" onClick={() => showSpeeds(true)}>
            {title}
          </button>
        )}
        {showsSpeeds &&
          speeds.map((speed) => (
            <button
              key={speed}
              type="button"
              role="menuitemradio"
              aria-checked={player.element.playbackRate === speed}
              onClick={() => void choose(speed)}
            >
              {speedText(speed)}
              {player.element.playbackRate === speed && <CheckIcon />}
            </button>
          ))}
      </div>
    </>
  )
}
