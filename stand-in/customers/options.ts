import type { Entry } from '../shared/dictionaryRows'

export const intentionLevels: Entry[] = [
  ['A', 'A重点客户'],
  ['B', 'B意向客户'],
  ['C', 'C潜在客户'],
  ['D', 'D暂无意向'],
]
export const levelNames: Record<string, string> = Object.fromEntries(intentionLevels)
export const clientTypes: Entry[] = [
  ['1', '自拓客户'],
  ['2', '转介绍客户'],
  ['3', '线上咨询'],
  ['4', '老客户续费'],
]
export const evidences: Entry[] = [
  ['1', '有证据'],
  ['2', '证据不全'],
  ['3', '没有证据'],
]
export const payingUserTypes: Entry[] = [
  ['1', '个人用户'],
  ['2', '企业用户'],
]
export const vipTypes: Entry[] = [
  ['1', '体验版'],
  ['2', '标准版'],
  ['3', '尊享版'],
]

/** Each business division with its product lines. */
export const businessDivisions = [
  { dictValue: 1, dictLabel: '法律顾问', children: productLines([1, '个人法律顾问'], [2, '企业法律顾问']) },
  { dictValue: 2, dictLabel: '诉讼服务', children: productLines([3, '诉讼代理'], [4, '欠款催收']) },
  { dictValue: 3, dictLabel: '知识产权', children: productLines([5, '商标注册'], [6, '专利申请']) },
]

function productLines(...lines: [dictValue: number, dictLabel: string][]) {
  return lines.map(([dictValue, dictLabel]) => ({ dictValue, dictLabel }))
}
