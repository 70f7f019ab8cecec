import { ElemType, type Message } from '../../../../platform/chat'
import { readObject } from '../../../../services/readObject'
import { type MessageReply, revocationOf } from '../../../models/customData'

const unknown = '[未知消息]'

/** What an answer says itself of the message that it quotes. */
function summaryIn({ messageAbstract }: MessageReply): string {
  const abstract = readObject(messageAbstract) ?? {}
  if (typeof abstract.summary === 'string' && abstract.summary) return abstract.summary
  return (Object.keys(abstract).length === 0 && messageAbstract) || unknown
}

/** A quoted message in words; null for what shows better as it is. `quoted` is missing while, or where, it can't be found. */
export function quoteText(reply: MessageReply, quoted: Message | undefined): string | null {
  if (!quoted) return summaryIn(reply)
  const revocation = revocationOf(quoted)
  if (revocation) return revocation === 'administrator' ? '[消息被管理员撤回]' : '[消息被撤回]'
  switch (quoted.elemType) {
    case ElemType.text:
      return quoted.textElem?.text ?? ''
    case ElemType.custom:
      return '[自定义]'
    case ElemType.sound:
      return '[语音消息]'
    case ElemType.location:
      return '[位置]'
    case ElemType.image:
    case ElemType.video:
    case ElemType.file:
    case ElemType.face:
    case ElemType.merged:
      return null
    default:
      return summaryIn(reply)
  }
}
