import { observer } from 'mobx-react-lite'
import DeleteIcon from '~icons/ph/trash'
import type { Attachments } from '../../../../services/uploads/Attachments'
import type { FileObject } from '../../../../services/uploads/CommonUpload'
import { TapButton } from '../../../../ui/buttons/TapButton'
import { UploadState } from '../../../../ui/media/UploadState'
import styles from './AttachmentList.module.css'

interface AttachmentListProps {
  attachments: Attachments<FileObject>
  onAdd: () => Promise<void>
}

/** The picked files, each with its state, and a row to pick another with. */
export const AttachmentList = observer(function AttachmentList({ attachments, onAdd }: AttachmentListProps) {
  return (
    <div className={styles.list}>
      {attachments.list.map((file) => (
        <div key={file.path} className={styles.file}>
          <span className={styles.name}>{file.fileName}</span>
          <UploadState file={file} onRetry={() => attachments.upload([file])} />
          <button type="button" className={styles.remove} aria-label={`删除${file.fileName}`} onClick={() => attachments.remove(file)}>
            <DeleteIcon />
            删除
          </button>
        </div>
      ))}
      <TapButton className={styles.add} onTap={onAdd}>
        请上传附件<span>点击上传文件</span>
      </TapButton>
    </div>
  )
})
