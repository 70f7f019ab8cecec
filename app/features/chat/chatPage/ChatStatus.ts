import { observable, observableRef } from 'mobx'
import { account } from '../../../chat-kit/core/account'
import { hasPermission } from '../../../core/account/hasPermission'
import { StorageManager } from '../../../core/account/StorageManager'
import { withoutIndicator } from '../../../core/BaseController'
import { RefreshContractSure } from '../../../core/events'
import { chat } from '../../../platform/chat'
import { SingChatInfoEntity, VipExpireEntity } from '../../../records/chats'
import { isObject } from '../../../records/mapping'
import type { AppChatController } from '../shared/AppChatController'
import { customData } from '../shared/customData'

const disabledStatus = '1'
/** The `businessDivisionType` of groups with work orders, a lawyer handover and mediation. */
const legalService = 1

/** The last known state of each group, by id. It is shown as soon as a chat opens, so that the layout does not jump later. */
const knownGroups = new Map<string, VipExpireEntity>()
account.onChange(() => knownGroups.clear())

/** What the back end reports about an open chat: notices, restrictions and available tools. */
export class ChatStatus {
  @observableRef private accessor group: VipExpireEntity | null = null
  @observableRef private accessor singleChat: SingChatInfoEntity | null = null
  /** The group's announcement, or '' after the user has closed it. */
  @observable accessor announcement = ''
  /** Whether the user has closed today's contract reminder. */
  @observable private accessor isContractViewed: boolean
  /** Number of the last request. Responses to earlier ones are ignored. */
  private lastRequestNumber = 0

  constructor(private readonly controller: AppChatController<any>) {
    this.isContractViewed = StorageManager.hasUserViewedContractToday(controller.groupID)
  }

  /** Loads the state, and loads it again after each reconnection, because the chat may have been opened offline. */
  follow() {
    const { isSingle, groupID } = this.controller
    if (!isSingle) {
      this.controller.addCleanup(RefreshContractSure.on(() => void this.load()))
      const knownGroup = knownGroups.get(groupID)
      if (knownGroup) this.showGroup(knownGroup)
    }
    void this.load()
    this.controller.addCleanup(chat.onSession({ connected: () => void this.load() }))
  }

  load = () => (this.controller.isSingle ? this.loadSingle() : this.loadGroup())

  get hasWorkOrders() {
    return this.group?.businessDivisionType === legalService
  }

  get hasWorkOrderNews() {
    return this.group?.serviceUnread === true
  }

  get needsMediator() {
    return this.group?.isNeedMediator === true
  }

  get canRequestMediation() {
    return this.needsMediator && this.isLegalServiceOpen
  }

  get canHandOver() {
    return hasPermission('lawyerHandover') && this.isLegalServiceOpen
  }

  private get isLegalServiceOpen() {
    return this.hasWorkOrders && this.group?.canSendMsg === true
  }

  /** Why the user can't write in this chat, or null if they can. */
  get inputBlockReason(): string | null {
    if (this.singleChat?.isHideInput) return '已禁言'
    return this.group?.canSendMsg === false ? '确认合同后才能发言' : null
  }

  get warning(): string | null {
    if (this.group?.vipIsExpireStaff) return '该会员已到期'
    return this.singleChat?.status === disabledStatus ? this.singleChat.hintMsg || '该员工账号已停用' : null
  }

  get hasServiceEnded() {
    return this.group?.vipIsExpire === true
  }

  get contractReminder() {
    return this.isContractViewed ? '' : (this.group?.contractConfirmText ?? '')
  }

  closeAnnouncement = () => {
    this.announcement = ''
  }

  closeContractReminder = () => {
    this.isContractViewed = true
    void StorageManager.saveContractViewDate(this.controller.groupID)
  }

  private async loadSingle() {
    const params = { toAccountId: this.controller.conversation.userID }
    const { result } = await this.controller.getRequest(SingChatInfoEntity, '/appapi/private/chat/getInfo', { params, ...withoutIndicator })
    if (result) this.singleChat = result
  }

  private async loadGroup() {
    const { groupID } = this.controller
    const path = `/appapi/chatGroup/groupInfo/${encodeURIComponent(groupID)}`
    const requestNumber = ++this.lastRequestNumber
    const { result } = await this.controller.readByPost(VipExpireEntity, path, withoutIndicator)
    if (!result || requestNumber !== this.lastRequestNumber || this.controller.isClosed) return
    knownGroups.set(groupID, result)
    this.showGroup(result)
  }

  private showGroup(group: VipExpireEntity) {
    const { announcementContent, cloudCustomData } = group
    if (announcementContent !== this.group?.announcementContent) this.announcement = announcementContent ?? ''
    this.group = group
    if (isObject(cloudCustomData)) customData.setOfGroup(this.controller.conversation.conversationID, cloudCustomData)
  }
}
