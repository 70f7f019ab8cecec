import { dataOf } from '../../../chat-kit/core/responses'
import { chat, type Message, MessageStatus } from '../../../platform/chat'
import { evidenceTypes } from '../../../records/evidence'
import { EvidenceItem, type MessageContent } from './EvidenceItem'

/** Requests the URLs of a message's file from the chat service. */
async function findFile(msgID: string): Promise<MessageContent> {
  const { imageElem, videoElem, soundElem, fileElem } = (await dataOf(chat.getMessageOnlineUrl(msgID))) ?? {}
  return {
    content: imageElem?.imageList[0]?.url ?? videoElem?.videoUrl ?? soundElem?.url ?? fileElem?.url,
    snapshot: videoElem?.snapshotUrl,
  }
}

/** Returns null for messages that can't be saved: unsent ones, and those without text or file, such as cards. */
export function evidenceOfMessage(message: Message): EvidenceItem | null {
  const { msgID, sender, timestamp, status, textElem, imageElem, videoElem, soundElem, fileElem } = message
  if (!msgID || status !== MessageStatus.sent) return null

  const createItem = (type: keyof typeof evidenceTypes, evidenceFileName: string, text?: string) =>
    new EvidenceItem(
      { evidenceType: evidenceTypes[type], msgSender: sender, evidenceFileName, msgSendTime: timestamp, msgId: msgID },
      text ? { content: text } : () => findFile(msgID),
    )
  if (textElem?.text) return createItem('text', '文字', textElem.text)
  if (imageElem) return createItem('image', '图片')
  if (videoElem) return createItem('video', '视频')
  if (soundElem) return createItem('voice', '语音')
  if (fileElem) return createItem('file', fileElem.fileName || '文件')
  return null
}
