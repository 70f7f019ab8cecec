import type { CSSProperties } from 'react'
import { createPortal } from 'react-dom'
import MicrophoneIcon from '~icons/ph/microphone-fill'
import styles from './RecordingOverlay.module.css'

interface RecordingOverlayProps {
  /** Volume from 0 to 1. */
  level: number
  isLeaving: boolean
}

/** Shows the volume and how to cancel while a voice message is being recorded. */
export const RecordingOverlay = ({ level, isLeaving }: RecordingOverlayProps) =>
  createPortal(
    <div className={styles.ground}>
      <div className={styles.box} role="status">
        <div className={styles.signs}>
          <MicrophoneIcon />
          <span className={styles.volume} style={{ '--level': Math.min(1, Math.max(0.1, level * 1.1)) } as CSSProperties} />
        </div>
        {isLeaving ? '松开取消' : '手指上滑，取消发送'}
      </div>
    </div>,
    document.body,
  )
