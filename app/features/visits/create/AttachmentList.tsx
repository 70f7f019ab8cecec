import { observer } from 'mobx-react-lite'
import RetryIcon from '~icons/ph/arrow-clockwise'
import DeleteIcon from '~icons/ph/trash'
import { TapButton } from '../../../ui/buttons/TapButton'
import { Spinner } from '../../../ui/images/Spinner'
import styles from './AttachmentList.module.css'
import type { Attachments, FileObject } from './Attachments'

/** The picked files, each with its state, and a row to pick another with. */
export const AttachmentList = observer(function AttachmentList({ attachments }: { attachments: Attachments }) {
  return (
    <div className={styles.list}>
      {attachments.list.map((file) => (
        <div key={file.path} className={styles.file}>
          <span className={styles.name}>{file.fileName}</span>
          {!file.fileUrl && <UploadState file={file} attachments={attachments} />}
          <button type="button" className={styles.red} aria-label={`删除${file.fileName}`} onClick={() => attachments.remove(file)}>
            <DeleteIcon />
            删除
          </button>
        </div>
      ))}
      <TapButton className={styles.add} onTap={attachments.add}>
        请上传附件<span>点击上传文件</span>
      </TapButton>
    </div>
  )
})

const UploadState = observer(function UploadState({ file, attachments }: { file: FileObject; attachments: Attachments }) {
  const upload = attachments.uploads.get(file.path)
  if (upload) {
    return (
      <span className={styles.progress}>
        <Spinner size={14} />
        {upload.percent}%
      </span>
    )
  }
  return (
    <button type="button" className={styles.red} onClick={() => attachments.upload(file)}>
      <RetryIcon />
      上传失败，重试
    </button>
  )
})
