import { boolean, double, id, integer, list, money, record, text, type ValueOf } from './mapping'

export const OrderDetailBillOrderRecruitedList = record('OrderDetailBillOrderRecruitedList', { avatar: text, nickname: text })
export type OrderDetailBillOrderRecruitedList = ValueOf<typeof OrderDetailBillOrderRecruitedList>

export const OrderDetailBillEntity = record('OrderDetailBillEntity', {
  areaName: text,
  availableDataList: list(text),
  budgetAmount: money,
  cancelOrderCount: integer,
  caseDetails: text,
  caseSourceAmount: money,
  cityName: text,
  finishOrderCount: integer,
  lawMarketBizKindName: text,
  orderRecruitedList: list(OrderDetailBillOrderRecruitedList),
  orderStatus: integer, // 0 应征中, 1 进行中, 2 已完成, 3 撤销中, 4 已撤销, else 已失败
  paidAmount: double,
  provinceName: text,
  pushOrderCount: integer,
  specialRequirementList: list(text),
  isSelf: boolean, // published by the user
  subjectAmount: money,
  nickname: text,
  mobile: text,
  avatar: text,
  id,
  hasRecruited: boolean, // the user has made an offer for the order
  isFull: boolean, // no more lawyers can make offers
  price: double,
  isExpressFee: integer, // 1 included in the price. The same applies to the next two fields.
  isCarFare: integer,
  isAdministrativeCharge: integer,
  priceDescription: text,
  lawMarketTopBizKindId: id, // 1 collaboration, 2 archive search, 3 case agency
  refundAmount: double,
  refundType: integer,
  refundStatus: integer,
  certificateNumber: text,
  enterDays: integer, // days since the lawyer registered
  lawAvatar: text,
  lawMobile: text,
  lawNickname: text,
  lawOffice: text,
  orderCount: integer,
  seniority: integer, // years of practice
})
export type OrderDetailBillEntity = ValueOf<typeof OrderDetailBillEntity>

/** A lawyer's offer for an order. */
export const EnlistLawyerListEntity = record('EnlistLawyerListEntity', {
  avatar: text,
  id,
  lawOffice: text,
  mobile: text,
  nickname: text,
  price: double,
  profession: text,
  time: text,
})
export type EnlistLawyerListEntity = ValueOf<typeof EnlistLawyerListEntity>

export const EnlistLawyerDetailEntity = record('EnlistLawyerDetailEntity', {
  enterDays: integer, // days since the lawyer registered
  id,
  isAdministrativeCharge: integer, // 1 included in the price. The same applies to the next two fields.
  isCarFare: integer,
  isExpressFee: integer,
  lawAvatar: text,
  lawMarketOrderId: id,
  lawMobile: text,
  lawNickname: text,
  lawOffice: text,
  lawUserId: id,
  orderCount: integer,
  price: money,
  priceDescription: text,
  certificateNumber: text,
  recruitedStatus: integer, // 0 can be hired, 3 hired
  seniority: integer, // years of practice
})
export type EnlistLawyerDetailEntity = ValueOf<typeof EnlistLawyerDetailEntity>

export const FeedbackDataContactTypes = record('FeedbackDataContactTypes', { label: text, value: text })
export type FeedbackDataContactTypes = ValueOf<typeof FeedbackDataContactTypes>

export const FeedbackDataIllegalTypes = record('FeedbackDataIllegalTypes', { label: text, value: text })
export type FeedbackDataIllegalTypes = ValueOf<typeof FeedbackDataIllegalTypes>

export const FeedbackDataEntity = record('FeedbackDataEntity', {
  bizKindName: text,
  cityName: text,
  contactTypes: list(FeedbackDataContactTypes),
  createTime: text,
  illegalTypes: list(FeedbackDataIllegalTypes),
  lawAvatar: text,
  lawMarketOrderId: id,
  lawMobile: text,
  lawNickname: text,
  lawOffice: text,
  orderNo: text,
  profession: text,
})
export type FeedbackDataEntity = ValueOf<typeof FeedbackDataEntity>
