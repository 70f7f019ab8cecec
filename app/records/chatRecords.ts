import { any, boolean, id, integer, list, record, Schema, text, type ValueOf } from './mapping'

export const ChatRecordList = record('ChatRecordList', {
  id,
  keyword: text, // the text of a text message
  resource: text, // URL of the message’s file
  conversationType: text,
  isRecall: text,
  msgKey: text,
  msgTime: integer, // in seconds
  msgContent: text, // the message element as JSON text
  msgSeq: integer,
  msgType: text,
  toAccountId: text,
  msgTimeStr: text,
  jsonContent: any, // the message element as an object, if msgContent is empty
  avatar: text,
  fromAccountImId: text,
  nickname: text,
  month: text,
  year: text,
  yearMonth: text,
  select: boolean,
})
export type ChatRecordList = ValueOf<typeof ChatRecordList>

const pageSchema = record('ChatRecordEntity', { total: integer, hasNext: boolean, records: list(ChatRecordList) })

/** Some responses have their records under "list". */
export const ChatRecordEntity = new Schema<ValueOf<typeof pageSchema>>(
  pageSchema.name,
  (json) => {
    const entity = pageSchema.fromJson(json)
    if (entity) entity.records ??= list(ChatRecordList).fromJson((json as { list?: unknown }).list)
    return entity
  },
  pageSchema.toJson,
)
export type ChatRecordEntity = ValueOf<typeof ChatRecordEntity>
