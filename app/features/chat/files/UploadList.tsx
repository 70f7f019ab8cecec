/*
 * Shows the uploads of one group from the shared queue `bigFileUploads`, and passes retries and
 * cancellations back to it. The component holds no state of its own: the queue changes the list
 * and the fields of its uploads, and the observer redraws.
 */
import { observer } from 'mobx-react-lite'
import CloseIcon from '~icons/ph/x'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'
import { KitFileIcon } from '../../../ui/files/KitFileIcon'
import type { BigFileUpload } from './BigFileUpload'
import { bigFileUploads } from './bigFileUploads'
import styles from './UploadList.module.css'

/**
 * `isOffline` matters only while sending, so the other two states are handled first. Rounding down
 * keeps 99.9 from being shown as 100%.
 */
function stateText({ state, isOffline, progress }: BigFileUpload): string {
  if (state === 'waiting') return '等待上传'
  if (state === 'failed') return '发送失败'
  return `${isOffline ? '等待网络' : '上传中'} ${Math.floor(progress.percent)}%`
}

/**
 * A failed upload is dropped without a question. Otherwise the upload goes on while the dialog is
 * open, and cancelling it also deletes the phone's copy of the file.
 */
async function askToCancel(upload: BigFileUpload) {
  const isSure = upload.state === 'failed' || (await showSelectDialogNew(`不再发送“${upload.fileName}”？`, { isDangerous: true }))
  if (isSure) bigFileUploads.cancel(upload)
}

/** Unfinished uploads of big files to a group, above the message input. */
export const UploadList = observer(function UploadList({ groupID }: { groupID: string }) {
  // The queue holds the uploads of all groups.
  const uploads = bigFileUploads.list.filter((upload) => upload.groupID === groupID)
  if (!uploads.length) return null
  return (
    <ul className={styles.list} aria-label="正在发送的大文件">
      {uploads.map((upload, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the same file may be chosen twice
        <li key={index} className={styles.upload} data-failed={upload.state === 'failed' || undefined}>
          <KitFileIcon fileName={upload.fileName} size={36} />
          <span className={styles.about}>
            <span className={styles.name}>{upload.fileName}</span>
            <span className={styles.state}>{stateText(upload)}</span>
          </span>
          {upload.state === 'failed' && (
            <button type="button" className={styles.retry} onClick={() => bigFileUploads.retry(upload)}>
              重试
            </button>
          )}
          <button type="button" className={styles.remove} aria-label={`不发送${upload.fileName}`} onClick={() => void askToCancel(upload)}>
            <CloseIcon />
          </button>
          {upload.state === 'sending' && <progress className={styles.progress} max={100} value={upload.progress.percent} />}
        </li>
      ))}
    </ul>
  )
})
