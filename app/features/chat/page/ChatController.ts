import { observable, observableRef } from 'mobx'
import { account } from '../../../chat-kit/core/account'
import { quietly } from '../../../core/BaseController'
import { ImMessageSendSuccess, RefreshContractSure } from '../../../core/events'
import { mayUse } from '../../../core/mayUse'
import { navigator, pushNamed } from '../../../core/navigator'
import { StorageManager } from '../../../core/StorageManager'
import { showTextToast } from '../../../core/toast'
import { chat } from '../../../platform/chat'
import type { CommonGroupList } from '../../../records/chatLists'
import { SingChatInfoEntity, VipExpireEntity } from '../../../records/chats'
import { any } from '../../../records/mapping'
import { showSelectDialogNew2 } from '../../../ui/dialogs/showSelectDialogNew2'
import { AppChatController, type ChatArguments } from '../shared/AppChatController'
import { customData } from '../shared/customData'
import { mayKeepEvidence } from '../shared/mayKeepEvidence'
import { VoiceInput } from '../speech/VoiceInput'
import { CommonGroups } from './commonGroups/CommonGroups'
import { ShopOffers } from './shop/ShopOffers'

interface ChatPageArguments extends ChatArguments {
  /** The chat is one with the shop's customer service. */
  isMallIm?: boolean
}

/** In the chat service, those who work for the platform carry this mark. */
const staff = '7'
const stopped = '1'
/** Its groups have work orders, a lawyer and mediation. */
const legalService = 1

/** What was last heard of each group, so that nothing in its chat moves when that is heard again. */
const knownGroups = new Map<string, VipExpireEntity>()
account.begin(() => knownGroups.clear())

/** One open chat with a person or a service group, and what the platform knows of it. */
export class ChatController extends AppChatController<ChatPageArguments> {
  readonly isMallIm = this.args.isMallIm ?? false
  readonly groupID = this.conversation.groupID ?? ''
  @observableRef accessor groupInfo: VipExpireEntity | null = null
  @observableRef accessor singleChatInfo: SingChatInfoEntity | null = null
  /** Of the group; empty once the user has closed it. */
  @observable accessor announcement = ''
  /** The user has closed today's reminder of the contract. */
  @observable accessor contractViewedToday = StorageManager.hasUserViewedContractToday(this.groupID)
  readonly commonGroups = new CommonGroups(this)
  readonly shopOffers = new ShopOffers(this)
  readonly voiceInput = new VoiceInput(this)
  /** The group may be asked about again before the first answer has come. */
  private lastQuestion = 0

  override onInit() {
    if (this.isSingle) {
      if (mayKeepEvidence()) this.untilClosed(ImMessageSendSuccess.on(this.reportChat))
    } else {
      this.untilClosed(RefreshContractSure.on(() => void this.loadGroup()))
      const known = knownGroups.get(this.groupID)
      if (known) this.showGroup(known)
    }
    this.load()
    this.untilClosed(chat.onSession({ connected: this.load })) // the chat may have been opened without a line
  }

  get hasWorkOrders() {
    return this.groupInfo?.businessDivisionType === legalService
  }

  private get isLegalServiceOpen() {
    return this.hasWorkOrders && this.groupInfo?.canSendMsg === true
  }

  get canHandOver() {
    return mayUse('lawyerHandover') && this.isLegalServiceOpen
  }

  get canAskForMediation() {
    return !this.isMallIm && this.groupInfo?.isNeedMediator === true && this.isLegalServiceOpen
  }

  /** Why nothing can be written here; null where it can. */
  get speechBan(): string | null {
    if (this.singleChatInfo?.isHideInput) return '已禁言'
    return this.groupInfo?.canSendMsg === false ? '确认合同后才能发言' : null
  }

  get warning(): string | null {
    if (this.groupInfo?.vipIsExpireStaff) return '该会员已到期'
    return this.singleChatInfo?.status === stopped ? this.singleChatInfo.hintMsg || '该员工账号已停用' : null
  }

  get contractReminder() {
    return this.contractViewedToday ? '' : (this.groupInfo?.contractConfirmText ?? '')
  }

  closeAnnouncement = () => {
    this.announcement = ''
  }

  closeContractReminder = () => {
    this.contractViewedToday = true
    void StorageManager.saveContractViewDate(this.groupID)
  }

  openRecords = () => this.openWithChat('/chatRecordSearch', { groupName: this.isSingle ? '私聊' : this.conversation.showName })
  openMembers = () => this.openWithChat('/groupManage', { groupName: this.conversation.showName })
  openNotices = () => void pushNamed('/groupNotify', { args: this.groupID })
  openEvidence = () => void pushNamed('/evidenceLibrary', { args: this.groupID })
  openWorkOrders = async () => {
    await pushNamed('/wordOrderSearch', { args: this.groupID })
    if (this.groupInfo?.serviceUnread) void this.loadGroup()
  }
  openNotepad = () => void pushNamed('/notepad', { args: this.groupID })
  openReport = () => void pushNamed('/report', { args: this.conversation.showName || 'Quillory聊天' })

  private openWithChat(page: string, args: { groupName: string }) {
    void pushNamed(page, { args: { selectedConversation: this.conversation, ...args }, preventDuplicates: false })
  }

  askForMediation = async () => {
    if (!(await showSelectDialogNew2())) return
    const options = { params: { groupId: this.groupID }, once: true, onFail: () => {} }
    const { succeeded, code, msg } = await this.postRequest(any, '/appapi/serviceLog/addNeedMediator', options)
    const isKnown = this.loadGroup()
    if (code === null) await isKnown // the answer alone may have been lost
    const isAskedFor = succeeded || (code === null && !this.groupInfo?.isNeedMediator)
    showTextToast(isAskedFor ? (succeeded && msg) || '操作成功' : msg || '未知错误')
  }

  /** A member's face was tapped. */
  meetMember = async (userID: string) => {
    const isOwn = userID === StorageManager.userLoginEntity?.imUserId
    const hasEvidence = mayUse('evidence')
    if (this.isSingle || isOwn || (hasEvidence && userID === 'administrator')) return
    const { data } = await chat.getUsersInfo([userID])
    const [user] = data ?? []
    if (!this.isOnTop) return
    if (user?.customInfo.UserType === staff) {
      const { groupID: groupId, showName: groupName, faceUrl: groupAvatar } = this.conversation
      await this.offerPrivateChat(user, () => void this.sendGroupCard({ groupId, groupName, groupAvatar, type: '0' }, userID))
    } else if (hasEvidence) void pushNamed('/customerDetails', { args: { userID, groupID: this.groupID } })
  }

  /** The back end sends the card of a group into a private chat. Type "0" tells that the chat began in that group. */
  sendGroupCard({ groupId, groupName, groupAvatar, type }: Omit<CommonGroupList, 'id'> & { type: '0' | '1' }, toAccountId: string | null) {
    const params = { toAccountId, groupId, groupName, groupAvatar, type }
    return this.postRequest(any, '/appapi/private/chat/sendMsg', { params, once: true, showLoadAnimation: false })
  }

  private load = () => {
    if (!this.isSingle) return void this.loadGroup()
    void this.loadCustomData()
    void this.loadSingleChat()
  }

  private async loadGroup() {
    const path = `/appapi/chatGroup/groupInfo/${encodeURIComponent(this.groupID)}`
    const question = ++this.lastQuestion
    const { result } = await this.postRequest(VipExpireEntity, path, { showLoadAnimation: false })
    if (!result || question !== this.lastQuestion || this.isClosed) return
    knownGroups.set(this.groupID, result)
    this.showGroup(result)
  }

  private showGroup(groupInfo: VipExpireEntity) {
    const { announcementContent, cloudCustomData } = groupInfo
    if (announcementContent !== this.groupInfo?.announcementContent) this.announcement = announcementContent ?? ''
    this.groupInfo = groupInfo
    if (typeof cloudCustomData === 'object' && cloudCustomData && !Array.isArray(cloudCustomData))
      customData.setOfGroup(this.conversation.conversationID, cloudCustomData)
  }

  private async loadSingleChat() {
    const params = { toAccountId: this.conversation.userID }
    const { result } = await this.getRequest(SingChatInfoEntity, '/appapi/private/chat/getInfo', { params, showLoadAnimation: false })
    if (result) this.singleChatInfo = result
  }

  /** The back end counts what is said here. Another chat may lie over this one, and is where a message has gone then. */
  private reportChat = ({ result }: { result: 0 | -1 }) => {
    if (result !== 0 || navigator.topPage !== this.route) return
    void this.postRequest(any, '/appapi/legal/consult/reportChat', { params: { consultId: null, answerId: null }, ...quietly })
  }
}
