import { dataOf } from '../../../chat-kit/core/answers'
import { chat, type Message, MessageStatus } from '../../../platform/chat'
import { evidenceTypes } from '../../../records/evidence'
import { EvidenceItem, type MessageContent } from './EvidenceItem'

type FoundElements = Partial<Pick<Message, 'imageElem' | 'videoElem' | 'soundElem' | 'fileElem'>>

/** What a message can be kept as; null for cards, merged messages and whatever else holds neither words nor a file. */
export function evidenceOfMessage(message: Message): EvidenceItem | null {
  const { msgID, sender, timestamp, status, textElem, imageElem, videoElem, soundElem, fileElem } = message
  if (!msgID || status !== MessageStatus.sent) return null

  const item = (type: keyof typeof evidenceTypes, evidenceFileName: string, holds: MessageContent | (() => Promise<MessageContent>)) =>
    new EvidenceItem(
      { evidenceType: evidenceTypes[type], msgSender: sender, evidenceFileName, msgSendTime: timestamp, msgId: msgID },
      holds,
    )
  const online = (read: (elements: FoundElements) => MessageContent) => async () =>
    read((await dataOf(chat.getMessageOnlineUrl(msgID))) ?? {})

  if (textElem?.text) return item('text', '文字', { content: textElem.text })
  if (imageElem)
    return item(
      'image',
      '图片',
      online((found) => ({ content: found.imageElem?.imageList[0]?.url })),
    )
  if (videoElem)
    return item(
      'video',
      '视频',
      online((found) => ({ content: found.videoElem?.videoUrl, snapshot: found.videoElem?.snapshotUrl })),
    )
  if (soundElem)
    return item(
      'voice',
      '语音',
      online((found) => ({ content: found.soundElem?.url })),
    )
  if (fileElem)
    return item(
      'file',
      fileElem.fileName || '文件',
      online((found) => ({ content: found.fileElem?.url })),
    )
  return null
}
