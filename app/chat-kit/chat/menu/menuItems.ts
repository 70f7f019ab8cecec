import type { ComponentType } from 'react'
import RevokeIcon from '~icons/ph/arrow-counter-clockwise'
import ReplyIcon from '~icons/ph/chat-centered-dots'
import CopyIcon from '~icons/ph/copy'
import MultiSelectIcon from '~icons/ph/list-checks'
import ForwardIcon from '~icons/ph/share-fat'
import TranslateIcon from '~icons/ph/translate'
import DeleteIcon from '~icons/ph/trash'
import { copyContext } from '../../../core/helpers/copyContext'
import { ElemType, type Message, MessageStatus } from '../../../platform/chat'
import { serverClock } from '../../../platform/serverClock'
import { readJsonObject } from '../../../services/readJsonObject'
import { isWide } from '../../core/wideLayout'
import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'
import { showForwardScreen } from '../forwarding/showForwardScreen'
import { replyTo } from './replyTo'

interface MessageToolTipItem {
  caption: string
  Icon: ComponentType
  onClick: () => void
}

const businessIDOf = ({ customElem }: Message) => readJsonObject(customElem?.data)?.businessID
const isCallingData = (message: Message) => businessIDOf(message) === 1
export const isVoteMessage = (message: Message) => businessIDOf(message) === 'group_poll'

const revocableSeconds = 120

/** Whether a message is the user's own and still new enough to be revoked. */
export const isRevocable = ({ isSelf, timestamp }: Message) => isSelf && serverClock.seconds - timestamp < revocableSeconds

/** Returns the menu entries for a message. On wide screens, replying and forwarding are in `HoverBar` instead. */
export function menuItemsFor(message: Message, model: KitChatSeparateViewModel): MessageToolTipItem[] {
  const { msgID, elemType, textElem, status } = message
  const isText = elemType === ElemType.text
  const isCall = isCallingData(message)
  const items: (MessageToolTipItem | false)[] = [
    isText && { caption: '复制', Icon: CopyIcon, onClick: () => void copyContext(textElem?.text ?? '', '已复制') },
    !isWide &&
      !isCall &&
      !isVoteMessage(message) && { caption: '转发', Icon: ForwardIcon, onClick: () => void showForwardScreen(model, [message]) },
    !isWide && !isCall && { caption: '回复', Icon: ReplyIcon, onClick: () => replyTo(model, message) },
    {
      caption: '多选',
      Icon: MultiSelectIcon,
      onClick: () => {
        model.updateMultiSelectStatus(true)
        model.toggleSelected(msgID)
      },
    },
    isText && { caption: '翻译', Icon: TranslateIcon, onClick: () => void model.translateText(msgID) },
    { caption: '删除', Icon: DeleteIcon, onClick: () => void model.deleteMessages([msgID]) },
    status === MessageStatus.sent &&
      isRevocable(message) && { caption: '撤回', Icon: RevokeIcon, onClick: () => void model.revokeMsg(msgID) },
  ]
  return items.filter((item) => item !== false)
}
