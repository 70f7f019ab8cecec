import type { CSSProperties } from 'react'
import type { Message } from '../../../platform/chat'
import styles from './UploadProgress.module.css'
import { useUploadPercent } from './useUploadPercent'

/** Covers a picture or video with the progress of its upload. */
export function UploadProgress({ message }: { message: Message }) {
  const percent = useUploadPercent(message)
  if (percent === null) return null
  return (
    <span className={styles.covering}>
      <span
        className={styles.ring}
        style={{ '--part': `${percent}%` } as CSSProperties}
        role="progressbar"
        aria-label="正在发送"
        aria-valuenow={percent}
      >
        {percent}%
      </span>
    </span>
  )
}
