import { id, integer, list, record, text, type ValueOf } from './mapping'

export const AiToolsToolBoxList = record('AiToolsToolBoxList', {
  categoryId: id,
  icon: text,
  id,
  linkType: integer,
  linkTypeName: text,
  linkUrl: text,
  name: text,
})
export type AiToolsToolBoxList = ValueOf<typeof AiToolsToolBoxList>

/** A category of the tool box. */
export const AiToolsEntity = record('AiToolsEntity', {
  categoryName: text,
  id,
  toolBoxList: list(AiToolsToolBoxList),
})
export type AiToolsEntity = ValueOf<typeof AiToolsEntity>
