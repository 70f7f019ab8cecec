import { observable } from 'mobx'
import { dataOf } from '../../../../chat-kit/core/answers'
import { defaultConfig } from '../../../../chat-kit/models/KitChatConfig'
import { send, sendAgain } from '../../../../chat-kit/models/sending'
import { BaseController } from '../../../../core/BaseController'
import { loading } from '../../../../core/pages/loading'
import { showTextToast } from '../../../../core/pages/toast'
import { type Conversation, type Created, chat, MessageStatus } from '../../../../platform/chat'
import type { AllGroupChatRecords } from '../../../../records/chatLists'
import { customData } from '../../shared/customData'
import { groupConversation } from '../../shared/groupConversation'
import { pushExtension } from '../../shared/pushExtension'
import { groupList } from './groupList'

const config = { ...defaultConfig, pushExtension, customData: customData.for }

/** Sends a message that is ready, say a file shared into the app, to a group that the user chooses. */
export class SelectChatController extends BaseController<Created | undefined> {
  @observable accessor groupName = ''

  readonly groups = groupList(this, { path: '/appapi/chatGroup/myGroup', pageSize: 20, groupName: () => this.groupName })
  /** The message that each group was sent, by conversation. It may have arrived though nobody said so: the same one goes out again. */
  private readonly sent = new Map<string, string>()
  private isSending = false

  override onInit() {
    void this.search()
  }

  search = () => this.waitFor(this.groups.reload())

  choose = async (group: AllGroupChatRecords) => {
    const conversation = groupConversation(group)
    if (!conversation || this.isSending) return
    this.isSending = true
    const isSent = await loading.during(this.sendTo(conversation))
    this.isSending = false
    showTextToast(isSent ? '发送成功' : '发送失败')
    if (isSent) this.complete()
  }

  private async sendTo(conversation: Conversation): Promise<boolean> {
    const { conversationID } = conversation
    const msgID = this.sent.get(conversationID)
    const [message] = (msgID && (await dataOf(chat.findMessages([msgID])))) || []
    if (message) return message.status === MessageStatus.failed ? sendAgain(message) : true

    const copy = this.sent.size && this.args ? await dataOf(chat.createForward(this.args.id)) : null
    const created = copy ?? this.args
    if (!created) return false
    this.sent.set(conversationID, created.id)
    return send(created, conversation, config)
  }
}
