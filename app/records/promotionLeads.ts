import { integer, list, record, text, type ValueOf } from './mapping'

export const PromotionLeadsRows = record('PromotionLeadsRows', {
  createTime: text,
  id: text,
  isFollow: integer,
  mobile: text,
  name: text,
  question: text,
})
export type PromotionLeadsRows = ValueOf<typeof PromotionLeadsRows>

export const PromotionLeadsEntity = record('PromotionLeadsEntity', { rows: list(PromotionLeadsRows), total: integer })
export type PromotionLeadsEntity = ValueOf<typeof PromotionLeadsEntity>
