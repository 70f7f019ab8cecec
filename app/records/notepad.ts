import { boolean, id, integer, list, record, text, type ValueOf } from './mapping'

export const NotepadNewRecords = record('NotepadNewRecords', { content: text, nickName: text, createTime: text, id })
export type NotepadNewRecords = ValueOf<typeof NotepadNewRecords>

export const NotepadNewEntity = record('NotepadNewEntity', {
  hasNext: boolean,
  pages: integer,
  records: list(NotepadNewRecords),
  total: integer,
})
export type NotepadNewEntity = ValueOf<typeof NotepadNewEntity>
