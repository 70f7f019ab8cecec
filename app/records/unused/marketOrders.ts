import { boolean, double, id, integer, list, money, record, text, type ValueOf } from '../mapping'

export const BillOrderDetailOrderRecruitedList = record('BillOrderDetailOrderRecruitedList', { avatar: text })
export type BillOrderDetailOrderRecruitedList = ValueOf<typeof BillOrderDetailOrderRecruitedList>

export const BillOrderDetailEntity = record('BillOrderDetailEntity', {
  areaName: text,
  availableDataList: list(text),
  budgetAmount: double,
  cancelOrderCount: integer,
  caseDetails: text,
  caseSourceAmount: double,
  cityName: text,
  finishOrderCount: integer,
  lawMarketBizKindName: text,
  orderRecruitedList: list(BillOrderDetailOrderRecruitedList),
  orderStatus: integer,
  refundStatus: integer,
  paidAmount: double,
  provinceName: text,
  nickname: text,
  avatar: text,
  mobile: text,
  pushOrderCount: integer,
  specialRequirementList: list(text),
  subjectAmount: double,
  price: double,
  id,
  lawMarketTopBizKindId: id,
  isSelf: boolean,
  isExpressFee: boolean,
  isCarFare: boolean,
  priceDescription: text,
  isAdministrativeCharge: boolean,
  isFull: boolean,
  hasRecruited: boolean,
})
export type BillOrderDetailEntity = ValueOf<typeof BillOrderDetailEntity>

export const AnotherBillOrderEntity = record('AnotherBillOrderEntity', {
  areaCode: text,
  areaName: text,
  availableDataIds: list(id),
  availableDataList: list(text),
  budgetAmount: money,
  caseDetails: text,
  caseSourceAmount: money,
  cityCode: text,
  cityName: text,
  lawMarketBizKindId: text,
  lawMarketBizKindName: text,
  lawMarketTopBizKindCode: text,
  lawMarketTopBizKindId: id,
  lawMarketTopBizKindName: text,
  provinceCode: text,
  provinceName: text,
  specialRequirementIds: list(id),
  specialRequirementList: list(text),
  subjectAmount: money,
})
export type AnotherBillOrderEntity = ValueOf<typeof AnotherBillOrderEntity>
