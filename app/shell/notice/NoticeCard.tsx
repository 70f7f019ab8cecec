import { useEffect, useState } from 'react'
import DownloadIcon from '~icons/ph/download-simple'
import FileIcon from '~icons/ph/file-text-fill'
import MegaphoneIcon from '~icons/ph/megaphone-fill'
import { showTextToast } from '../../core/toast'
import type { NoticeEntity } from '../../records/notices'
import { DownloadContract } from '../../services/DownloadContract'
import { HtmlView } from '../../ui/HtmlView'
import styles from './NoticeCard.module.css'

const secondsToRead = 3

/** A notice that can be closed once there was time to read it. */
export function NoticeCard({ notice, onRead }: { notice: NoticeEntity; onRead: () => void }) {
  const [countdown, setCountdown] = useState(secondsToRead)
  const isRead = countdown < 0
  useEffect(() => {
    if (isRead) return
    const timer = setTimeout(() => setCountdown(countdown - 1), 1000)
    return () => clearTimeout(timer)
  }, [countdown, isRead])

  return (
    <>
      <header className={styles.head}>
        <MegaphoneIcon />
      </header>
      <div className={styles.body}>
        <h2>{notice.noticeTitle}</h2>
        <time>{notice.createTime}</time>
        <NoticeContent content={notice.noticeContent ?? ''} />
        {Boolean(notice.attachmentReqDTOList?.length) && (
          <section className={styles.attachments}>
            附件下载
            {notice.attachmentReqDTOList!.map(({ id, attachmentName, attachmentUrl }) => (
              <div key={String(id)} className={styles.attachment}>
                <FileIcon />
                <strong>{attachmentName}</strong>
                <button
                  type="button"
                  aria-label={`下载${attachmentName ?? ''}`}
                  onClick={() =>
                    attachmentUrl
                      ? void DownloadContract.downContractFromUrl(attachmentUrl, { fileName: attachmentName ?? undefined })
                      : showTextToast('资源链接不存在')
                  }
                >
                  <DownloadIcon />
                </button>
              </div>
            ))}
          </section>
        )}
        <button type="button" className={styles.button} disabled={!isRead} onClick={onRead}>
          {isRead ? '我已阅读全文' : `联系请阅读全文${countdown}s客服`}
        </button>
      </div>
    </>
  )
}

function NoticeContent({ content }: { content: string }) {
  if (!content.includes('<p>')) return content && <p className={styles.text}>{content}</p>
  return (
    <div className={styles.page}>
      <HtmlView html={content} label="公告内容" />
    </div>
  )
}
