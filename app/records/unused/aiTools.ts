import { boolean, id, integer, list, record, text, type ValueOf } from '../mapping'

export const AiImMessageResultList = record('AiImMessageResultList', {
  id,
  name: text,
  url: text,
  type: text,
})
export type AiImMessageResultList = ValueOf<typeof AiImMessageResultList>

export const AiImMessageEntity = record('AiImMessageEntity', {
  isAI: boolean,
  content: text,
  listPageNum: integer.or(1),
  time: text,
  resultList: list(AiImMessageResultList),
})
export type AiImMessageEntity = ValueOf<typeof AiImMessageEntity>

export const AiSearchList = record('AiSearchList', {
  id,
  name: text,
  url: text,
  type: text,
})
export type AiSearchList = ValueOf<typeof AiSearchList>

export const AiSearchEntity = record('AiSearchEntity', {
  content: text,
  list: list(AiSearchList),
})
export type AiSearchEntity = ValueOf<typeof AiSearchEntity>
