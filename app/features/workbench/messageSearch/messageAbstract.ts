/*
 * Shortens a chat message to one line of text. Recall is tested before the content, so a recalled
 * message gives a notice instead of its old text.
 */
import { ElemType, type Message, MessageStatus } from '../../../platform/chat'
import { readObject } from '../../../services/readObject'

/**
 * Kinds left out here, other than text and files, fall through to '未知消息'.
 */
const kinds: Partial<Record<ElemType, string>> = {
  [ElemType.custom]: '[自定义]',
  [ElemType.image]: '[图片]',
  [ElemType.sound]: '[语音]',
  [ElemType.video]: '[视频]',
  [ElemType.location]: '[位置]',
  [ElemType.face]: '[表情]',
  [ElemType.merged]: '[聊天记录]',
}

/** A message on one line. */
export function messageAbstract(message: Message): string {
  const { status, cloudCustomData, isSelf, nickName, sender, elemType, textElem, fileElem } = message
  const { isRevoke, revokeByAdmin } = readObject(cloudCustomData) ?? {}
  // Either sign of a recall is enough: the status, or the flag in the custom data.
  if (status === MessageStatus.revoked || isRevoke) {
    return `${revokeByAdmin ? '管理员' : isSelf ? '您' : nickName || sender}撤回了一条消息`
  }
  if (elemType === ElemType.text) return textElem?.text ?? ''
  if (elemType === ElemType.file) return `[文件] ${fileElem?.fileName ?? ''}`
  return kinds[elemType] ?? '未知消息'
}
