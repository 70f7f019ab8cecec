import { observable } from 'mobx'
import { getAbstractMessage } from '../../../../chat-kit/models/messageTexts'
import { sendsWhenOnlineText } from '../../../../chat-kit/models/sending'
import { BaseController } from '../../../../core/BaseController'
import { showLoadingDuring } from '../../../../core/pages/showLoadingDuring'
import { showTextToast } from '../../../../core/pages/toast'
import { type Conversation, type CreatedMessage, MessageStatus } from '../../../../platform/chat'
import type { AllGroupChatRecords } from '../../../../records/chatLists'
import { groupConversation } from '../../shared/groupConversation'
import { confirmSending } from './confirmSending'
import { createGroupList } from './createGroupList'
import { PreparedMessage } from './PreparedMessage'

/** Sends prepared messages, such as files shared into the app, to a group that the user chooses. */
export class SelectChatController extends BaseController<CreatedMessage | CreatedMessage[] | undefined> {
  @observable accessor groupName = ''

  readonly groups = createGroupList(this, { path: '/appapi/chatGroup/myGroup', pageSize: 20, groupName: () => this.groupName })
  private readonly messages = [this.args ?? []].flat().map((created) => new PreparedMessage(created))

  search = () => this.showLoadingDuring(this.groups.reload())

  choose = async (group: AllGroupChatRecords) => {
    const conversation = groupConversation(group)
    if (!conversation || !(await confirmSending(this.content, conversation.showName))) return
    const statuses = await this.lockFields(showLoadingDuring(this.sendTo(conversation)))
    const isSent = statuses.length > 0 && !statuses.includes(MessageStatus.failed)
    showTextToast(!isSent ? '发送失败' : statuses.includes(MessageStatus.sending) ? sendsWhenOnlineText : '发送成功')
    if (isSent) this.complete()
  }

  private get content(): string {
    return this.messages.map(({ created }) => getAbstractMessage(created.messageInfo)).join('\n')
  }

  /** Sends the messages in order. A failed one does not stop the others. */
  private async sendTo(conversation: Conversation): Promise<MessageStatus[]> {
    const statuses: MessageStatus[] = []
    for (const message of this.messages) statuses.push(await message.sendTo(conversation))
    return statuses
  }
}
