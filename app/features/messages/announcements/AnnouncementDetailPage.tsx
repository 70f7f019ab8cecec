import { observer } from 'mobx-react-lite'
import DownloadIcon from '~icons/ph/download-simple'
import FileIcon from '~icons/ph/file-text-fill'
import { BasePage } from '../../../core/BasePage'
import { useController } from '../../../core/NavigatorView'
import type { NoticeAttachmentReqDTOList } from '../../../records/notices'
import { DownloadContract } from '../../../services/DownloadContract'
import { TapButton } from '../../../ui/buttons/TapButton'
import { HtmlView } from '../../../ui/HtmlView'
import { AnnouncementDetailController } from './AnnouncementDetailController'
import styles from './AnnouncementDetailPage.module.css'

export const AnnouncementDetailPage = observer(function AnnouncementDetailPage() {
  const { notice } = useController(AnnouncementDetailController)
  return (
    <BasePage title="公告详情" background="#fafafa">
      <article className={styles.card}>
        <h2>{notice?.noticeTitle}</h2>
        <time>{notice?.createTime}</time>
        <hr />
        <Content content={notice?.noticeContent ?? ''} />
        {Boolean(notice?.attachmentReqDTOList?.length) && <Attachments files={notice!.attachmentReqDTOList!} />}
      </article>
    </BasePage>
  )
})

function Content({ content }: { content: string }) {
  if (!content.includes('<p>')) return <p className={styles.text}>{content}</p>
  return (
    <div className={styles.html}>
      <HtmlView html={content} label="公告内容" />
    </div>
  )
}

const Attachments = ({ files }: { files: NoticeAttachmentReqDTOList[] }) => (
  <section className={styles.attachments}>
    附件下载
    {files.map(({ id, attachmentName, attachmentUrl }) => (
      <div key={String(id)} className={styles.attachment}>
        <FileIcon />
        <strong>{attachmentName}</strong>
        <TapButton aria-label={`下载${attachmentName ?? ''}`} onTap={() => DownloadContract.downContractFromUrl(attachmentUrl)}>
          <DownloadIcon />
        </TapButton>
      </div>
    ))}
  </section>
)
