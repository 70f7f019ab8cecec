import { ElemType, type Message } from '../../../../platform/chat'
import { readJsonObject } from '../../../../services/readJsonObject'
import { type MessageReply, revokedBy } from '../../../models/customData'

const unknownMessageText = '[未知消息]'

/** Returns the summary of the quoted message that is stored in the reply. */
function summaryIn({ messageAbstract }: MessageReply): string {
  const abstract = readJsonObject(messageAbstract) ?? {}
  if (typeof abstract.summary === 'string' && abstract.summary) return abstract.summary
  return (Object.keys(abstract).length === 0 && messageAbstract) || unknownMessageText
}

/** Returns the text for a quote, or null if the quoted message itself is drawn. `quoted` is undefined if it was not found. */
export function quoteText(reply: MessageReply, quoted: Message | undefined): string | null {
  if (!quoted) return summaryIn(reply)
  const revocation = revokedBy(quoted)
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
