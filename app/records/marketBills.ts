import { any, boolean, id, integer, list, pageOf, record, text, type ValueOf } from './mapping'

export const BillListRecords = record('BillListRecords', {
  bizKindName: text,
  caseDetails: text,
  cityName: text,
  createTime: text,
  isFull: boolean,
  orderStatus: integer, // 0 应征中, 1 进行中, 2 已完成, 3 撤销中, 4 已撤销, else 已失败
  id,
  avatar: text,
  topBizKindName: text,
  amount: text,
  lawOffice: text,
  nickname: text,
})
export type BillListRecords = ValueOf<typeof BillListRecords>

export const BillListEntity = pageOf('BillListEntity', BillListRecords)
export type BillListEntity = ValueOf<typeof BillListEntity>

export const ApplyBillListRecords = record('ApplyBillListRecords', {
  bizKindName: text,
  caseDetails: text,
  cityName: text,
  createTime: text,
  isFull: boolean,
  orderStatus: integer,
  id,
  lawyerId: id,
  topBizKindName: text,
})
export type ApplyBillListRecords = ValueOf<typeof ApplyBillListRecords>

/** Orders of the marketplace that the user has published or has made an offer for. */
export const ApplyBillListEntity = pageOf('ApplyBillListEntity', ApplyBillListRecords)
export type ApplyBillListEntity = ValueOf<typeof ApplyBillListEntity>

export const BillTypeEntity = record('BillTypeEntity', {
  code: text, // sent when the app requests the kinds of this type
  description: text,
  id, // 1 collaboration, 2 archive search, 3 case agency
  name: text,
  showItems: list(text),
})
export type BillTypeEntity = ValueOf<typeof BillTypeEntity>

export const BillKindChildren = record('BillKindChildren', { children: list(any), id, name: text, parentId: id })
export type BillKindChildren = ValueOf<typeof BillKindChildren>

export const BillKindEntity = record('BillKindEntity', { children: list(BillKindChildren), id, name: text, parentId: id })
export type BillKindEntity = ValueOf<typeof BillKindEntity>

export const BillTagEntity = record('BillTagEntity', {
  id,
  tagId: id,
  tagKey: text, // the tag’s text
})
export type BillTagEntity = ValueOf<typeof BillTagEntity>
