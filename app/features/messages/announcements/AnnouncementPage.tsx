import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { TabPages } from '../../../ui/tabs/TabPages'
import { AnnouncementController } from './AnnouncementController'
import styles from './AnnouncementPage.module.css'
import { LateWorkOrdersCard } from './LateWorkOrdersCard'
import { NoticeRow } from './NoticeRow'

/** Reminders of late work orders, and the company's notices. */
export const AnnouncementPage = observer(function AnnouncementPage() {
  const { tabIndex, selectTab, wordOrders, notices, openGroup, openNotice } = useController(AnnouncementController)
  const end = <div className={styles.end} />
  return (
    <BasePage title="公告">
      <TabPages
        tabs={['工单列表', '公告列表']}
        index={tabIndex}
        onChange={selectTab}
        page={(index) =>
          index === 0 ? (
            <RefreshableList
              list={wordOrders}
              rowKey={({ id }) => id ?? ''}
              row={(wordOrder) => <LateWorkOrdersCard wordOrder={wordOrder} onOpen={openGroup} />}
              end={end}
            />
          ) : (
            <RefreshableList
              list={notices}
              rowKey={({ noticeId }) => noticeId ?? ''}
              row={(notice) => <NoticeRow notice={notice} onOpen={openNotice} />}
              end={end}
            />
          )
        }
      />
    </BasePage>
  )
})
