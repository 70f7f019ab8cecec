import { any, id, integer, list, record, text, type ValueOf } from './mapping'

export const CityTreeChildren = record('CityTreeChildren', {
  id,
  parentId: id,
  areaCode: text,
  areaLevel: integer,
  areaName: text,
  pinyin: text,
  letter: text,
  children: any,
})
export type CityTreeChildren = ValueOf<typeof CityTreeChildren>

/** A province with its cities. */
export const CityTreeEntity = record('CityTreeEntity', {
  id,
  parentId: id,
  areaCode: text,
  areaLevel: integer,
  areaName: text,
  pinyin: text,
  letter: text,
  children: list(CityTreeChildren),
})
export type CityTreeEntity = ValueOf<typeof CityTreeEntity>
