import { dataOf } from '../../../chat-kit/core/answers'
import { chat, type Message, MessageStatus } from '../../../platform/chat'
import { evidenceTypes } from '../../../records/evidence'
import { EvidenceItem, type MessageContent } from './EvidenceItem'

/** Where the chat service keeps the file of a message. */
async function findFile(msgID: string): Promise<MessageContent> {
  const { imageElem, videoElem, soundElem, fileElem } = (await dataOf(chat.getMessageOnlineUrl(msgID))) ?? {}
  return {
    content: imageElem?.imageList[0]?.url ?? videoElem?.videoUrl ?? soundElem?.url ?? fileElem?.url,
    snapshot: videoElem?.snapshotUrl,
  }
}

/** What a message can be kept as; null for cards, merged messages and whatever else holds neither words nor a file. */
export function evidenceOfMessage(message: Message): EvidenceItem | null {
  const { msgID, sender, timestamp, status, textElem, imageElem, videoElem, soundElem, fileElem } = message
  if (!msgID || status !== MessageStatus.sent) return null

  const item = (type: keyof typeof evidenceTypes, evidenceFileName: string, text?: string) =>
    new EvidenceItem(
      { evidenceType: evidenceTypes[type], msgSender: sender, evidenceFileName, msgSendTime: timestamp, msgId: msgID },
      text ? { content: text } : () => findFile(msgID),
    )
  if (textElem?.text) return item('text', '文字', textElem.text)
  if (imageElem) return item('image', '图片')
  if (videoElem) return item('video', '视频')
  if (soundElem) return item('voice', '语音')
  if (fileElem) return item('file', fileElem.fileName || '文件')
  return null
}
