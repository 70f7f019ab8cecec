/*
 * Holds the choices for customer forms as pairs of code and label. The rule and the names for
 * levels are derived from `intentionLevels`, so a change there reaches both.
 */
import type { DictionaryEntry } from '../shared/dictionaryRows'
import type { Rule } from '../shared/refusals'

export const intentionLevels: DictionaryEntry[] = [
  ['A', 'A重点客户'],
  ['B', 'B意向客户'],
  ['C', 'C潜在客户'],
  ['D', 'D暂无意向'],
]
export const levelRule: Rule = ['请选择意向级别', intentionLevels.map(([level]) => level)]
/**
 * Turns the pairs into a lookup, such as 'B' to 'B意向客户'.
 */
export const levelNames: Record<string, string> = Object.fromEntries(intentionLevels)
export const clientTypes: DictionaryEntry[] = [
  ['1', '自拓客户'],
  ['2', '转介绍客户'],
  ['3', '线上咨询'],
  ['4', '老客户续费'],
]
export const evidenceOptions: DictionaryEntry[] = [
  ['1', '有证据'],
  ['2', '证据不全'],
  ['3', '没有证据'],
]
export const payingUserTypes: DictionaryEntry[] = [
  ['1', '个人用户'],
  ['2', '企业用户'],
]
