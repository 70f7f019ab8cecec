import DownloadIcon from '~icons/ph/download-simple'
import FileIcon from '~icons/ph/file-text-fill'
import { showTextToast } from '../../core/pages/toast'
import type { NoticeAttachmentReqDTOList } from '../../records/notices'
import { DownloadContract } from '../../services/DownloadContract'
import { TapButton } from '../buttons/TapButton'
import styles from './NoticeAttachments.module.css'

interface NoticeAttachmentsProps {
  files: NoticeAttachmentReqDTOList[] | null | undefined
  /** Message for a file without an address. */
  withoutAddress?: string
}

/** The attachments of a notice, for downloading. */
export function NoticeAttachments({ files, withoutAddress = '文件链接有误！' }: NoticeAttachmentsProps) {
  if (!files?.length) return null
  return (
    <section className={styles.attachments}>
      附件下载
      {files.map(({ attachmentName: fileName, attachmentUrl: url }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a file may come without an id
        <div key={index} className={styles.attachment}>
          <FileIcon />
          <strong>{fileName}</strong>
          <TapButton
            aria-label={`下载${fileName ?? ''}`}
            onTap={() => (url ? DownloadContract.downContractFromUrl(url, { fileName }) : showTextToast(withoutAddress))}
          >
            <DownloadIcon />
          </TapButton>
        </div>
      ))}
    </section>
  )
}
