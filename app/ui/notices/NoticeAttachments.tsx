import DownloadIcon from '~icons/ph/download-simple'
import FileIcon from '~icons/ph/file-text-fill'
import { showTextToast } from '../../core/pages/toast'
import type { NoticeAttachmentReqDTOList } from '../../records/notices'
import { DownloadContract } from '../../services/DownloadContract'
import { TapButton } from '../buttons/TapButton'
import styles from './NoticeAttachments.module.css'

/** The files that came with a notice, to be downloaded one by one. */
export function NoticeAttachments({ files }: { files: NoticeAttachmentReqDTOList[] | null | undefined }) {
  if (!files?.length) return null
  return (
    <section className={styles.attachments}>
      附件下载
      {files.map((file, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a file may come without an id
        <div key={index} className={styles.attachment}>
          <FileIcon />
          <strong>{file.attachmentName}</strong>
          <TapButton aria-label={`下载${file.attachmentName ?? ''}`} onTap={() => download(file)}>
            <DownloadIcon />
          </TapButton>
        </div>
      ))}
    </section>
  )
}

const download = ({ attachmentUrl }: NoticeAttachmentReqDTOList) =>
  attachmentUrl ? DownloadContract.downContractFromUrl(attachmentUrl) : showTextToast('资源链接不存在')
