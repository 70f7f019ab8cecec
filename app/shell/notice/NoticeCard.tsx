import { useEffect, useState } from 'react'
import MegaphoneIcon from '~icons/ph/megaphone-fill'
import type { NoticeEntity } from '../../records/notices'
import { NoticeAttachments } from '../../ui/notices/NoticeAttachments'
import { NoticeContent } from '../../ui/notices/NoticeContent'
import styles from './NoticeCard.module.css'

const secondsToRead = 3

/** A notice that can be closed only after a countdown. */
export function NoticeCard({ notice, onRead }: { notice: NoticeEntity; onRead: () => void }) {
  const [countdown, setCountdown] = useState(secondsToRead)
  const canClose = countdown < 0
  useEffect(() => {
    if (canClose) return
    const timer = setTimeout(() => setCountdown(countdown - 1), 1000)
    return () => clearTimeout(timer)
  }, [countdown, canClose])

  return (
    <>
      <header className={styles.head}>
        <MegaphoneIcon />
      </header>
      <div className={styles.body}>
        <h2>{notice.noticeTitle}</h2>
        <time>{notice.createTime}</time>
        <NoticeContent content={notice.noticeContent} maxHeight={200} />
        <NoticeAttachments files={notice.attachmentReqDTOList} withoutAddress="资源链接不存在" />
        <button type="button" className={styles.button} disabled={!canClose} onClick={onRead}>
          {canClose ? '我已阅读全文' : `请阅读全文（${countdown}s）`}
        </button>
      </div>
    </>
  )
}
