import { observer } from 'mobx-react-lite'
import RetryIcon from '~icons/ph/arrow-clockwise'
import type { UploadedFile } from '../../services/uploads/uploadMissing'
import { TapButton } from '../buttons/TapButton'
import { Spinner } from '../images/Spinner'
import styles from './UploadState.module.css'

interface UploadStateProps {
  file: UploadedFile
  onRetry: () => unknown
  /** Lies over the picture of the file; else it stands in a row with its name. */
  covers?: boolean
}

/** How far a file is, until it is stored. */
export const UploadState = observer(function UploadState({ file, onRetry, covers }: UploadStateProps) {
  const place = covers ? styles.covering : styles.inRow
  if (file.isUploaded) return null
  if (file.isUploaded === null) {
    return (
      <span className={`${place} ${styles.running}`}>
        <Spinner size={14} />
        {file.uploadProgress ?? '等待上传'}
      </span>
    )
  }
  return (
    <TapButton className={`${place} ${styles.failed}`} onTap={onRetry}>
      <RetryIcon />
      上传失败
    </TapButton>
  )
})
