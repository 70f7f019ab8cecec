import { id, record, text, type ValueOf } from '../mapping'

export const SelectTypeEntity = record('SelectTypeEntity', { id, name: text, levelId: text })
export type SelectTypeEntity = ValueOf<typeof SelectTypeEntity>
