import { ElemType, type Message } from '../../platform/chat'
import { groupTipText } from '../chat/messages/groupTips/groupTipText'
import { revokedBy } from '../models/customData'
import { getAbstractMessage } from '../models/messageTexts'

export function lastMessageText(message: Message): string {
  const { elemType, groupTipsElem, isSelf, nickName, sender } = message
  const revocation = revokedBy(message)
  if (revocation) return `${revocation === 'administrator' ? '管理员' : isSelf ? '您' : nickName || sender}撤回了一条消息`
  if (groupTipsElem) return groupTipText(groupTipsElem)
  if (elemType === ElemType.custom) return '[自定义]'
  return elemType === ElemType.none ? '' : getAbstractMessage(message).trim()
}
