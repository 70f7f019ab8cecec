import { showTextToast } from '../../../core/pages/toast'
import { type ChatAnswer, type Conversation, type Created, chat, type Message, MessageStatus } from '../../../platform/chat'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'
import { account } from '../../core/account'
import { dataOf } from '../../core/answers'
import { chatGlobalModel } from '../../models/KitChatGlobalModel'
import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'
import { getAbstractMessage } from '../../models/messageTexts'
import { send, sendAgain, waitsText } from '../../models/sending'

/** One message on its way to one conversation. */
interface Parcel {
  to: Conversation
  make: () => Promise<ChatAnswer<Created>>
  /** Once it is made, it goes out under this id, however often that takes: it can't arrive twice. */
  msgID?: string
  status: MessageStatus
}

/** Sends the messages to each of the conversations. Those that did not get all of them are named, and can be tried again. */
export async function forwardMessages(model: KitChatSeparateViewModel, messages: Message[], to: Conversation[], isMerged: boolean) {
  const { userID } = account
  const present = messages.filter(({ msgID }) => chatGlobalModel.messages.get(msgID)?.status !== MessageStatus.revoked)
  if (!present.length) return showTextToast('消息已被撤回')
  const makings = isMerged
    ? [() => merge(model, present)]
    : present.map(
        ({ msgID }) =>
          () =>
            chat.createForward(msgID),
      )

  const { failed, sending } = MessageStatus
  const parcels = to.flatMap((conversation) => makings.map((make): Parcel => ({ to: conversation, make, status: failed })))
  let open = parcels
  while (open.length) {
    open = await deliver(open, model)
    if (userID !== account.userID) return
    if (!open.length) return showTextToast(parcels.some(({ status }) => status === sending) ? waitsText : '已转发')
    const names = new Set(open.map((parcel) => parcel.to.showName))
    const question = `以下会话没有收到全部消息：${[...names].join('、')}`
    if (!(await showSelectDialogNew(question, { title: '转发失败', sureText: '重新发送' }))) return
  }
}

function merge({ isGroupChat }: KitChatSeparateViewModel, messages: Message[]) {
  const title = isGroupChat ? '群聊的聊天记录' : `${account.self?.nickName || account.userID}的聊天记录`
  const lines = messages.map((message) => `${message.nickName || message.sender}: ${getAbstractMessage(message)}`)
  const msgIDs = messages.map(({ msgID }) => msgID)
  return chat.createMerger(msgIDs, title, lines, '该版本不支持此消息')
}

/** Answers what has not arrived. All are made first, so that each conversation gets them in order. */
async function deliver(parcels: Parcel[], { config }: KitChatSeparateViewModel): Promise<Parcel[]> {
  const made = await Promise.all(parcels.map(({ msgID, make }) => (msgID ? null : dataOf(make()))))
  const deliveries = parcels.map(async (parcel, index) => {
    const created = made[index]
    if (parcel.msgID) {
      const status = await sendAgain(parcel.msgID)
      parcel.status = status ?? MessageStatus.sent // the user has deleted it in its chat
    } else if (created) {
      parcel.msgID = created.id
      parcel.status = await send(created, parcel.to, config)
    }
  })
  await Promise.all(deliveries)
  return parcels.filter(({ status }) => status === MessageStatus.failed)
}
