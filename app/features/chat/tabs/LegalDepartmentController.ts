import { computed, observable, reaction, when } from 'mobx'
import { succeededOrShowError } from '../../../chat-kit/core/responses'
import { conversations } from '../../../chat-kit/models/KitConversationViewModel'
import { StorageManager } from '../../../core/account/StorageManager'
import { BaseController, withoutIndicator } from '../../../core/BaseController'
import { ImTabRefresh } from '../../../core/events'
import { pushNamed } from '../../../core/pages/navigator'
import { showTextToast } from '../../../core/pages/toast'
import { type Conversation, chat } from '../../../platform/chat'
import { ImGroupEntity } from '../../../records/chatLists'
import { list } from '../../../records/mapping'
import { reportUnread } from '../../../services/chat/reportUnread'
import { isConsultation, isInternal } from '../shared/groupMarks'
import { joinApplications } from '../shared/joinApplications'
import { hasConsultPage, openConversation } from '../shared/openConversation'
import { type GroupTab, groupTabs } from './groupTabs'

/** Controller of the shell's two chat tabs. */
export class LegalDepartmentController extends BaseController {
  @observable accessor selectedTab: GroupTab = '服务中'
  @observable accessor hasConsultGroup = false
  @observable accessor hasInternalGroup = false
  /** The user's to-do groups. */
  private readonly todoGroups = this.remoteValue(list(ImGroupEntity), '/appapi/chatGroup/backlogList', {
    method: 'get',
    ...withoutIndicator,
  })
  private latestSwitch: Promise<unknown> = Promise.resolve()

  override onInit() {
    const hasAny = (isKind: typeof isInternal) => () => [...conversations.byID.values()].some(isKind)
    this.addCleanup(when(hasAny(isConsultation), () => (this.hasConsultGroup = true)))
    this.addCleanup(when(hasAny(isInternal), () => (this.hasInternalGroup = true)))
    this.addCleanup(reaction(() => conversations.hasMore && !conversations.hasFailed, this.readAll, { fireImmediately: true }))
    this.addCleanup(ImTabRefresh.on(() => this.selectTab('内部群')))
  }

  /** Ids of the user's to-do groups, or null until they are loaded. */
  @computed get backlog(): Set<string | null> | null {
    const groups = this.todoGroups.value
    return groups && new Set(groups.map(({ groupId }) => groupId))
  }

  /** The tabs for consultation and internal groups appear once the user has such a group. */
  get tabs(): GroupTab[] {
    const { hasConsultGroup, hasInternalGroup, selectedTab } = this
    const visibility = { 服务中: true, 已过期: true, 待办: true, 咨询: hasConsultGroup, 内部群: hasInternalGroup }
    return groupTabs.filter((tab) => visibility[tab] || tab === selectedTab)
  }

  selectTab = (tab: GroupTab) => {
    if (tab === this.selectedTab) return
    this.selectedTab = tab
    if (tab === '待办') void this.todoGroups.load()
  }

  openConversation = async (conversation: Conversation) => {
    const isConsult = hasConsultPage(conversation)
    if (!isConsult) void reportUnread(conversation)
    await openConversation(conversation)
    if (isConsult) void joinApplications.load()
  }

  openAllGroups = () => void pushNamed('/allGroupChat')

  joinRequestCount = ({ groupID }: Conversation) => (groupID ? joinApplications.of(groupID).length : 0)

  markAllRead = async () => {
    if (!succeededOrShowError(await chat.markAllRead())) return
    StorageManager.imUnReadCount = 0
    showTextToast('操作成功')
  }

  /** Adds a group to the user's to-do list. On the tab of that list, removes the group instead. */
  updateBacklog = ({ groupID }: Conversation) => {
    const shouldBeListed = this.selectedTab !== '待办'
    this.latestSwitch = this.latestSwitch.then(() => this.switchBacklog(groupID, shouldBeListed))
    return this.latestSwitch
  }

  /** The back end can only toggle a group. So nothing is sent while the current state is unknown. */
  private async switchBacklog(groupID: string | null, shouldBeListed: boolean) {
    const isSwitched = () => this.backlog?.has(groupID) === shouldBeListed
    if (!(await this.todoGroups.waitForLoad())) {
      void this.todoGroups.load()
      return showTextToast('请重试')
    }
    if (isSwitched()) return shouldBeListed && showTextToast('加入成功')
    await this.submit('/appapi/chatGroup/updateBacklog', {
      params: { toId: groupID },
      meaning: shouldBeListed ? 'on' : 'off',
      hasHappened: async () => (await this.todoGroups.load()) && isSwitched(),
    })
    await this.todoGroups.load()
  }

  /** Loads all conversations, because a tab may only match conversations far down the list. */
  private readAll = async (hasMore: boolean) => {
    while (hasMore && conversations.hasMore && !conversations.hasFailed) await conversations.loadData()
  }
}
