import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { TryAgain } from '../../../ui/lists/TryAgain'
import { NoticeAttachments } from '../../../ui/notices/NoticeAttachments'
import { NoticeContent } from '../../../ui/notices/NoticeContent'
import { AnnouncementDetailController } from './AnnouncementDetailController'
import styles from './AnnouncementDetailPage.module.css'

export const AnnouncementDetailPage = observer(function AnnouncementDetailPage() {
  const { notice, state, getNoticeDetail } = useController(AnnouncementDetailController)
  return (
    <BasePage title="公告详情" background="#fafafa">
      {notice && (
        <article className={styles.card}>
          <h2>{notice.noticeTitle}</h2>
          <time>{notice.createTime}</time>
          <hr />
          <NoticeContent content={notice.noticeContent} maxHeight={260} />
          <NoticeAttachments files={notice.attachmentReqDTOList} />
        </article>
      )}
      {state === 'ERROR' && <TryAgain onTap={getNoticeDetail} />}
    </BasePage>
  )
})
