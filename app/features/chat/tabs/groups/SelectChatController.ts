import { observable } from 'mobx'
import { getAbstractMessage } from '../../../../chat-kit/models/messageTexts'
import { BaseController } from '../../../../core/BaseController'
import { showTextToast } from '../../../../core/pages/toast'
import { waitFor } from '../../../../core/pages/waitFor'
import type { Conversation, Created } from '../../../../platform/chat'
import type { AllGroupChatRecords } from '../../../../records/chatLists'
import { showSelectDialogNew } from '../../../../ui/dialogs/showSelectDialogNew'
import { groupConversation } from '../../shared/groupConversation'
import { groupList } from './groupList'
import { ReadyMessage } from './ReadyMessage'

/** Sends messages that are ready, say files shared into the app, to a group that the user chooses. */
export class SelectChatController extends BaseController<Created | Created[] | undefined> {
  @observable accessor groupName = ''

  readonly groups = groupList(this, { path: '/appapi/chatGroup/myGroup', pageSize: 20, groupName: () => this.groupName })
  private readonly messages = [this.args ?? []].flat().map((created) => new ReadyMessage(created))

  override onInit() {
    void this.search()
  }

  search = () => this.waitFor(this.groups.reload())

  choose = async (group: AllGroupChatRecords) => {
    const conversation = groupConversation(group)
    if (!conversation || !(await this.isMeant(conversation))) return
    const isSent = await this.hold(waitFor(this.sendTo(conversation)))
    showTextToast(isSent ? '发送成功' : '发送失败')
    if (isSent) this.complete()
  }

  /** A web site can share a file into the app too, and have the page come up under a user's finger. */
  private isMeant({ showName }: Conversation): Promise<boolean> {
    const texts = this.messages.map(({ created }) => getAbstractMessage(created.messageInfo))
    return showSelectDialogNew(texts.join('\n'), { title: `发送给${showName}`, sureText: '发送' })
  }

  /** In their order. One that fails holds up none. */
  private async sendTo(conversation: Conversation): Promise<boolean> {
    let sentCount = 0
    for (const message of this.messages) if (await message.sendTo(conversation)) sentCount++
    return sentCount > 0 && sentCount === this.messages.length
  }
}
