import { observer } from 'mobx-react-lite'
import RetryIcon from '~icons/ph/arrow-clockwise'
import type { EvidenceFileObject } from '../../services/uploads/EvidenceFileObject'
import { TapButton } from '../../ui/buttons/TapButton'
import styles from './UploadState.module.css'

/** Lies over a file until it is stored. */
export const UploadState = observer(function UploadState({ file, onRetry }: { file: EvidenceFileObject; onRetry: () => unknown }) {
  if (file.isUploaded) return null
  if (file.isUploaded === null) return <span className={styles.progress}>{file.uploadProgress ?? '等待上传'}</span>
  return (
    <TapButton className={styles.failed} onTap={onRetry}>
      <RetryIcon />
      上传失败
    </TapButton>
  )
})
