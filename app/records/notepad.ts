import { id, pageOf, record, text, type ValueOf } from './mapping'

export const NotepadNewRecords = record('NotepadNewRecords', { content: text, nickName: text, createTime: text, id })
export type NotepadNewRecords = ValueOf<typeof NotepadNewRecords>

export const NotepadNewEntity = pageOf('NotepadNewEntity', NotepadNewRecords)
export type NotepadNewEntity = ValueOf<typeof NotepadNewEntity>
