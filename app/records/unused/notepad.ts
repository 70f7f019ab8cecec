import { id, record, text, type ValueOf } from '../mapping'

export const NotepadEntity = record('NotepadEntity', { id, content: text, nickName: text, createTime: text })
export type NotepadEntity = ValueOf<typeof NotepadEntity>
