import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { JsBackRefreshData } from '../../../core/events'
import { pushNamed } from '../../../core/pages/navigator'
import { newGroupConversation } from '../../../platform/chat'
import { list } from '../../../records/mapping'
import { PlatformNoticeEntity, type PlatformNoticeRecords } from '../../../records/notices'
import { WordOrderEntity } from '../../../records/pending'
import { NoticeRead } from './NoticeRead'

export class AnnouncementController extends BaseController {
  @observable accessor tabIndex = 0

  readonly wordOrders = this.pagesOf(list(WordOrderEntity), '/appapi/serviceLog/serviceMindLogList', { method: 'get' })
  readonly notices = this.pagesOf(PlatformNoticeEntity, '/appapi/notice/list', { getParams: () => ({ queryUnRead: 1 }) })

  override onInit() {
    this.notices.isShown = () => this.tabIndex === 1
    this.addCleanup(JsBackRefreshData.on(this.wordOrders.reload))
    this.addCleanup(NoticeRead.on(this.markRead))
  }

  /** Reloads a list whenever its tab is selected. */
  selectTab = (index: number) => {
    if (index === this.tabIndex) return
    this.tabIndex = index
    const { isLoadingBySwipe, reload, waitForReload } = index === 0 ? this.wordOrders : this.notices
    void this.showLoadingDuring(isLoadingBySwipe ? waitForReload() : reload())
  }

  openGroup = ({ groupId, groupName, avatar }: WordOrderEntity) => {
    if (groupId === null) return
    const selectedConversation = newGroupConversation(groupId, { showName: groupName ?? '', faceUrl: avatar ?? '' })
    void pushNamed('/chat', { args: { selectedConversation } })
  }

  openNotice = ({ noticeId }: PlatformNoticeRecords) => void pushNamed('/announcementDetail', { args: noticeId })

  private readonly markRead = (id: number | bigint) => {
    this.notices.rows = this.notices.rows.map((notice) => (notice.noticeId === id ? { ...notice, unRead: 1 } : notice))
  }
}
