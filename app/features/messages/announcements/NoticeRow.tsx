import { timeText } from '../../../core/helpers/timeText'
import type { PlatformNoticeRecords } from '../../../records/notices'
import styles from './NoticeRow.module.css'
import { plainText } from './plainText'

interface NoticeRowProps {
  notice: PlatformNoticeRecords
  onOpen: (notice: PlatformNoticeRecords) => void
}

export function NoticeRow({ notice, onOpen }: NoticeRowProps) {
  const { noticeTitle, noticeContent, createTime, unRead } = notice
  const isUnread = unRead === 0
  return (
    <button type="button" className={styles.row} onClick={() => onOpen(notice)}>
      <strong>{noticeTitle}</strong>
      <span className={styles.state} data-unread={isUnread || undefined}>
        {isUnread ? '未读' : '已读'}
      </span>
      <span className={styles.content}>{plainText(noticeContent ?? '')}</span>
      <time>{timeText(createTime)}</time>
    </button>
  )
}
