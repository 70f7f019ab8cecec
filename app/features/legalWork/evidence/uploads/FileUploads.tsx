import { observer } from 'mobx-react-lite'
import RemoveIcon from '~icons/ph/x'
import type { Attachment } from '../../../../services/uploads/Attachment'
import { TapButton } from '../../../../ui/buttons/TapButton'
import { CustomText } from '../../../../ui/files/CustomText'
import { KitFileIcon } from '../../../../ui/files/KitFileIcon'
import { buildTitle } from '../../../../ui/forms/buildTitle'
import { UploadState } from '../../../../ui/media/UploadState'
import type { EvidenceUploads } from './EvidenceUploads'
import styles from './FileUploads.module.css'

export const FileUploads = observer(function FileUploads({ uploads }: { uploads: EvidenceUploads }) {
  const { list, upload, remove } = uploads.files
  return (
    <>
      <header className={styles.head}>
        {buildTitle('上传文件', { hasStar: false })}
        <TapButton className={styles.add} onTap={uploads.selectFile}>
          添加
        </TapButton>
      </header>
      {list.map((file) => (
        <FileRow key={file.path} file={file} onRetry={() => upload([file])} onRemove={() => remove(file)} />
      ))}
    </>
  )
})

interface FileRowProps {
  file: Attachment
  onRetry: () => void
  onRemove: () => void
}

const FileRow = observer(function FileRow({ file, onRetry, onRemove }: FileRowProps) {
  const { name, size, isStored } = file
  return (
    <div className={styles.file}>
      <KitFileIcon fileName={name} size={28} />
      <CustomText text={name} />
      {isStored ? <span className={styles.size}>{size}</span> : <UploadState file={file} onRetry={onRetry} />}
      <button type="button" className={styles.remove} aria-label={`删除${name}`} onClick={onRemove}>
        <RemoveIcon />
      </button>
    </div>
  )
})
