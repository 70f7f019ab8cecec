import { observer } from 'mobx-react-lite'
import RemoveIcon from '~icons/ph/x'
import { TapButton } from '../../../ui/buttons/TapButton'
import { buildTitle } from '../../../ui/forms/buildTitle'
import { UploadState } from '../../../ui/media/UploadState'
import type { EvidenceUploads } from './EvidenceUploads'
import { FileName } from './FileName'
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
        <div key={file.path} className={styles.file}>
          <FileName name={file.evidenceFileName} />
          {file.isUploaded ? (
            <span className={styles.size}>{file.evidenceFileSize}</span>
          ) : (
            <UploadState file={file} onRetry={() => upload([file])} />
          )}
          <button type="button" className={styles.remove} aria-label={`删除${file.evidenceFileName}`} onClick={() => remove(file)}>
            <RemoveIcon />
          </button>
        </div>
      ))}
    </>
  )
})
