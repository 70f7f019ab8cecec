import { observer } from 'mobx-react-lite'
import type { CSSProperties } from 'react'
import type { Message } from '../../../platform/chat'
import { uploadPercentOf } from '../../models/uploadPercents'
import styles from './UploadProgress.module.css'

/** Covers a picture or video with the progress of its upload. */
export const UploadProgress = observer(function UploadProgress({ message }: { message: Message }) {
  const percent = uploadPercentOf(message)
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
})
