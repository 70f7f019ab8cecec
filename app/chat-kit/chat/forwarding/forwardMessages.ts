import { showTextToast } from '../../../core/pages/toast'
import { type ChatResponse, type Conversation, type CreatedMessage, chat, type Message, MessageStatus } from '../../../platform/chat'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'
import { account } from '../../core/account'
import { dataOf } from '../../core/responses'
import { chatGlobalModel } from '../../models/KitChatGlobalModel'
import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'
import { getAbstractMessage } from '../../models/messageTexts'
import { send, sendAgain, sendsWhenOnlineText } from '../../models/sending'

/** One message to be forwarded to one conversation. */
interface ForwardJob {
  to: Conversation
  make: () => Promise<ChatResponse<CreatedMessage>>
  /** Id of the created message. Retries use it again, so that the message can't arrive twice. */
  msgID?: string
  status: MessageStatus
}

/** Forwards messages to several conversations. If some messages can't be sent, a dialog names their conversations and offers to retry. */
export async function forwardMessages(model: KitChatSeparateViewModel, messages: Message[], receivers: Conversation[], isMerged: boolean) {
  const { userID } = account
  const unrevokedMessages = messages.filter(({ msgID }) => chatGlobalModel.messages.get(msgID)?.status !== MessageStatus.revoked)
  if (!unrevokedMessages.length) return showTextToast('消息已被撤回')
  const creators = isMerged
    ? [() => createMergedMessage(model, unrevokedMessages)]
    : unrevokedMessages.map(
        ({ msgID }) =>
          () =>
            chat.createForward(msgID),
      )

  const { failed, sending } = MessageStatus
  const jobs = receivers.flatMap((conversation) => creators.map((make): ForwardJob => ({ to: conversation, make, status: failed })))
  let failedJobs = jobs
  while (failedJobs.length) {
    failedJobs = await deliver(failedJobs, model)
    if (userID !== account.userID) return
    if (!failedJobs.length) return showTextToast(jobs.some(({ status }) => status === sending) ? sendsWhenOnlineText : '已转发')
    const names = new Set(failedJobs.map((job) => job.to.showName))
    const question = `以下会话没有收到全部消息：${[...names].join('、')}`
    if (!(await showSelectDialogNew(question, { title: '转发失败', sureText: '重新发送' }))) return
  }
}

function createMergedMessage({ isGroupChat }: KitChatSeparateViewModel, messages: Message[]) {
  const title = isGroupChat ? '群聊的聊天记录' : `${account.self?.nickName || account.userID}的聊天记录`
  const lines = messages.map((message) => `${message.nickName || message.sender}: ${getAbstractMessage(message)}`)
  const msgIDs = messages.map(({ msgID }) => msgID)
  return chat.createMerger(msgIDs, title, lines, '该版本不支持此消息')
}

/**
 * Sends the messages, and returns the jobs that have failed. Creates all messages before sending any. Otherwise a message that takes
 * long to create would arrive after later ones.
 */
async function deliver(jobs: ForwardJob[], { config }: KitChatSeparateViewModel): Promise<ForwardJob[]> {
  const createdMessages = await Promise.all(jobs.map(({ msgID, make }) => (msgID ? null : dataOf(make()))))
  const deliveries = jobs.map(async (job, index) => {
    const createdMessage = createdMessages[index]
    if (job.msgID) {
      const status = await sendAgain(job.msgID)
      job.status = status ?? MessageStatus.sent // no status if the user has deleted the message: nothing is left to retry
    } else if (createdMessage) {
      job.msgID = createdMessage.id
      job.status = await send(createdMessage, job.to, config)
    }
  })
  await Promise.all(deliveries)
  return jobs.filter(({ status }) => status === MessageStatus.failed)
}
