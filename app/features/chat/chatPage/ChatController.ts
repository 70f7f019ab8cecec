import { hasPermission } from '../../../core/account/hasPermission'
import { StorageManager } from '../../../core/account/StorageManager'
import { quietly, withoutIndicator } from '../../../core/BaseController'
import { ImMessageSendSuccess } from '../../../core/events'
import { navigator, type PageName, pushNamed } from '../../../core/pages/navigator'
import { chat, systemAccount } from '../../../platform/chat'
import type { CommonGroupList } from '../../../records/chatLists'
import { staff } from '../../../records/chatMembers'
import { any } from '../../../records/mapping'
import { AppChatController, type ChatArguments } from '../shared/AppChatController'
import { canSaveEvidence } from '../shared/canSaveEvidence'
import { VoiceInput } from '../speech/VoiceInput'
import { ChatStatus } from './ChatStatus'
import { CommonGroups } from './commonGroups/CommonGroups'
import { ShopItems } from './shop/ShopItems'
import { showSelectDialogNew2 } from './showSelectDialogNew2'

interface ChatPageArguments extends ChatArguments {
  /** Whether the chat is with the shop's customer service. */
  isMallIm?: boolean
}

/** One open chat with a person or a service group. */
export class ChatController extends AppChatController<ChatPageArguments> {
  readonly isMallIm = this.args.isMallIm ?? false
  readonly status = new ChatStatus(this)
  readonly commonGroups = new CommonGroups(this)
  readonly shopItems = new ShopItems(this)
  readonly voiceInput = new VoiceInput(this)

  override onInit() {
    this.status.follow()
    if (!this.isSingle) return
    this.keepCustomDataLoaded()
    if (canSaveEvidence()) this.addCleanup(ImMessageSendSuccess.on(this.reportChat))
  }

  openRecords = () => this.openWithChat('/chatRecordSearch', { groupName: this.isSingle ? '私聊' : this.conversation.showName })
  openMembers = () => this.openWithChat('/groupManage', { groupName: this.conversation.showName })
  openNotices = () => void pushNamed('/groupNotify', { args: this.groupID })
  openEvidence = () => void pushNamed('/evidenceLibrary', { args: this.groupID })
  openWorkOrders = async () => {
    await pushNamed('/wordOrderSearch', { args: this.groupID })
    if (this.status.hasWorkOrderNews) void this.status.load()
  }
  openNotepad = () => void pushNamed('/notepad', { args: this.groupID })
  openReport = () => void pushNamed('/report', { args: this.conversation.showName || 'Quillory聊天' })

  private openWithChat(page: PageName, args: { groupName: string }) {
    void pushNamed(page, { args: { selectedConversation: this.conversation, ...args }, preventDuplicates: false })
  }

  requestMediation = async () => {
    const hasHappened = async () => {
      await this.status.load()
      return !this.status.needsMediator
    }
    await this.submit('/appapi/serviceLog/addNeedMediator', {
      confirm: showSelectDialogNew2,
      params: { groupId: this.groupID },
      hasHappened,
    })
    void this.status.load()
  }

  /** Called when a member's avatar is tapped. */
  openMember = async (userID: string) => {
    const isOwnAvatar = userID === StorageManager.userLoginEntity?.imUserId
    const hasEvidence = hasPermission('evidence')
    if (this.isSingle || isOwnAvatar || (hasEvidence && userID === systemAccount)) return
    const { data } = await chat.getUsersInfo([userID])
    const [user] = data ?? []
    if (!this.isOnTop) return
    if (user?.customInfo.UserType === staff) {
      const { groupID: groupId, showName: groupName, faceUrl: groupAvatar } = this.conversation
      await this.offerPrivateChat(user, () => void this.sendGroupCard({ groupId, groupName, groupAvatar, type: '0' }, userID))
    } else if (hasEvidence) void pushNamed('/customerDetails', { args: { userID, groupID: this.groupID } })
  }

  /**
   * Makes the back end send a group's card into a private chat. Type "0": the chat was started from that group. Type "1": the
   * group is recommended.
   */
  sendGroupCard({ groupId, groupName, groupAvatar, type }: Omit<CommonGroupList, 'id'> & { type: '0' | '1' }, toAccountId: string | null) {
    const params = { toAccountId, groupId, groupName, groupAvatar, type }
    return this.change(any, '/appapi/private/chat/sendMsg', { params, ...withoutIndicator })
  }

  /** Reports each sent message to the back end. Ignores messages from a chat that is open above this one. */
  private reportChat = ({ result }: { result: 0 | -1 }) => {
    if (result !== 0 || navigator.topPage !== this.route) return
    void this.change(any, '/appapi/legal/consult/reportChat', { params: { consultId: null, answerId: null }, ...quietly })
  }
}
