import type { ChatRecordList } from '../../../records/chatRecords'
import { readObject } from '../../../services/readObject'

/** What the chat service keeps of a message, by its own names: "FileName", "ThumbUrl", "Second", "Url" … */
export const contentOf = ({ msgContent, jsonContent }: ChatRecordList): Record<string, any> =>
  (msgContent ? readObject(msgContent) : jsonContent) ?? {}

export const isPicture = ({ msgType }: ChatRecordList) => msgType === 'TIMImageElem'

/** A picture shows itself, a video its cover. */
export const coverOf = (record: ChatRecordList): string => (isPicture(record) ? record.resource : contentOf(record).ThumbUrl) ?? ''

export const sourceOf = (record: ChatRecordList) => ({ url: record.resource ?? '', type: isPicture(record) ? 'image' : 'video' })
