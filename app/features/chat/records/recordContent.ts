import type { ChatRecordList } from '../../../records/chatRecords'
import { readJsonObject } from '../../../services/readJsonObject'

/** The content as the chat service stores it, with field names such as "FileName", "ThumbUrl", "Second" and "Url". */
export const recordContentOf = ({ msgContent, jsonContent }: ChatRecordList): Record<string, any> =>
  (msgContent ? readJsonObject(msgContent) : jsonContent) ?? {}

export const isPicture = ({ msgType }: ChatRecordList) => msgType === 'TIMImageElem'

/** URL of the thumbnail: the picture itself, or the cover of a video. */
export const recordThumbnailOf = (record: ChatRecordList): string =>
  (isPicture(record) ? record.resource : recordContentOf(record).ThumbUrl) ?? ''

export const previewSourceOf = (record: ChatRecordList) => ({ url: record.resource ?? '', type: isPicture(record) ? 'image' : 'video' })
