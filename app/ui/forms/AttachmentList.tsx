import { observer } from 'mobx-react-lite'
import DeleteIcon from '~icons/ph/trash'
import { Attachment } from '../../services/uploads/Attachment'
import type { Attachments } from '../../services/uploads/Attachments'
import { TapButton } from '../buttons/TapButton'
import { ImagePickerManager } from '../media/ImagePickerManager'
import { UploadState } from '../media/UploadState'
import styles from './AttachmentList.module.css'

interface AttachmentListProps {
  attachments: Attachments
  max?: number
}

/** The picked files with their upload states, and a row to pick another one. */
export const AttachmentList = observer(function AttachmentList({ attachments, max = Number.POSITIVE_INFINITY }: AttachmentListProps) {
  return (
    <div className={styles.list}>
      {attachments.list.map((file) => (
        <div key={file.path} className={styles.file}>
          <span className={styles.name}>{file.name}</span>
          <UploadState file={file} onRetry={() => attachments.upload([file])} />
          <button type="button" className={styles.remove} aria-label={`删除${file.name}`} onClick={() => attachments.remove(file)}>
            <DeleteIcon />
            删除
          </button>
        </div>
      ))}
      {attachments.list.length < max && (
        <TapButton className={styles.add} onTap={() => attachments.addPicked(pickAttachment())}>
          请上传附件<span>点击上传文件</span>
        </TapButton>
      )}
    </div>
  )
})

async function pickAttachment(): Promise<Attachment[]> {
  const pickedFile = await ImagePickerManager.selectFileOrImage()
  return pickedFile ? [new Attachment({ path: pickedFile.path, name: pickedFile.name })] : []
}
