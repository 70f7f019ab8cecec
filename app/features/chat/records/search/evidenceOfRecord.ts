import type { ChatRecordList } from '../../../../records/chatRecords'
import { evidenceTypes } from '../../../../records/evidence'
import { EvidenceItem, type MessageContent } from '../../evidence/EvidenceItem'
import { recordContentOf } from '../recordContent'

/** Converts a stored message to an item for the evidence library. */
export function evidenceOfRecord(record: ChatRecordList): EvidenceItem {
  const { id, msgType, fromAccountImId, msgTime, keyword, resource } = record
  const { FileName, ImageInfoArray, VideoUrl, ThumbUrl, Url, Desc } = recordContentOf(record)
  const createItem = (type: keyof typeof evidenceTypes, evidenceFileName: string, content: MessageContent) =>
    new EvidenceItem(
      {
        evidenceType: evidenceTypes[type],
        msgSender: fromAccountImId,
        evidenceFileName,
        msgSendTime: msgTime,
        msgId: id === null ? null : String(id),
      },
      content,
    )
  switch (msgType) {
    case 'TIMTextElem':
      return createItem('text', '文字', { content: keyword })
    case 'TIMImageElem':
      return createItem('image', '图片', { content: resource || ImageInfoArray?.[0]?.URL })
    case 'TIMVideoFileElem':
      return createItem('video', '视频', { content: resource || VideoUrl, snapshot: ThumbUrl })
    case 'TIMSoundElem':
      return createItem('voice', '语音', { content: resource || Url })
    case 'TIMFileElem':
      return createItem('file', FileName || '文件', { content: resource || Url })
    default:
      return createItem('text', '未知', { content: Desc || '未知消息' })
  }
}
