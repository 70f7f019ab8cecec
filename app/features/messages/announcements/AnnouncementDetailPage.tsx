import { observer } from 'mobx-react-lite'
import { timeText } from '../../../core/helpers/timeText'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { DataPlaceholder } from '../../../ui/lists/DataPlaceholder'
import { NoticeAttachments } from '../../../ui/notices/NoticeAttachments'
import { NoticeContent } from '../../../ui/notices/NoticeContent'
import { AnnouncementDetailController } from './AnnouncementDetailController'
import styles from './AnnouncementDetailPage.module.css'

export const AnnouncementDetailPage = observer(function AnnouncementDetailPage() {
  const { notice: source } = useController(AnnouncementDetailController)
  const notice = source.value
  return (
    <BasePage title="公告详情" background="var(--ground-paper)">
      {notice && (
        <article className={styles.card}>
          <h2>{notice.noticeTitle}</h2>
          <time>{timeText(notice.createTime)}</time>
          <hr />
          <NoticeContent content={notice.noticeContent} maxHeight={260} />
          <NoticeAttachments files={notice.attachmentReqDTOList} />
        </article>
      )}
      {!notice && <DataPlaceholder source={source} />}
    </BasePage>
  )
})
