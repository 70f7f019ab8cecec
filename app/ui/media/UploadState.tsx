import { observer } from 'mobx-react-lite'
import RetryIcon from '~icons/ph/arrow-clockwise'
import type { Attachment } from '../../services/uploads/Attachment'
import { TapButton } from '../buttons/TapButton'
import { Spinner } from '../images/Spinner'
import styles from './UploadState.module.css'

interface UploadStateProps {
  file: Attachment
  onRetry: () => unknown
  /** Draws the state over the image of the file, instead of beside its name. */
  covers?: boolean
}

/** The state of an upload, until the file is stored. */
export const UploadState = observer(function UploadState({ file, onRetry, covers }: UploadStateProps) {
  const layout = covers ? styles.covering : styles.inRow
  if (file.isStored) return null
  if (file.isStored === null) {
    return (
      <span className={`${layout} ${styles.running}`}>
        <Spinner size={14} />
        {file.progress ?? '等待上传'}
      </span>
    )
  }
  return (
    <TapButton className={`${layout} ${styles.failed}`} onTap={onRetry}>
      <RetryIcon />
      上传失败
    </TapButton>
  )
})
