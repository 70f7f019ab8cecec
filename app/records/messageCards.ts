import { any, fen, id, record, text, type ValueOf } from './mapping'

/** Reports that the contract of a group was confirmed, or that the confirmation was withdrawn. */
export const ContractElem = record('ContractElem', {
  status: text, // "0" confirmed
  datumUrl: any, // URLs of the contract's pages
})
export type ContractElem = ValueOf<typeof ContractElem>

export const ConsultImgElem = record('ConsultImgElem', { title: text, imgUrls: any })
export type ConsultImgElem = ValueOf<typeof ConsultImgElem>

export const PayElem = record('PayElem', { money: text, info: text, payType: text })
export type PayElem = ValueOf<typeof PayElem>

/** An order that a group has to pay. */
export const ChatGroupPayElem = record('ChatGroupPayElem', {
  orderSn: text,
  status: text, // "0": the app need not request whether the order is paid
  money: text,
  content: text,
  desc: text,
})
export type ChatGroupPayElem = ValueOf<typeof ChatGroupPayElem>

export const CompanyHealthElem = record('companyHealthElem', { title: text, info: text })
export type CompanyHealthElem = ValueOf<typeof CompanyHealthElem>

export const ChatPrivateGroupInfoElem = record('ChatPrivateGroupInfoElem', {
  type: any, // the number 0: the private chat was started from this group
  groupId: text,
  groupName: text,
  groupAvatar: text,
})
export type ChatPrivateGroupInfoElem = ValueOf<typeof ChatPrivateGroupInfoElem>

/** Reports that a work order was delivered. */
export const ServiceLogFinishElem = record('ServiceLogFinishElem', {
  ServiceLogType: text,
  status: text,
  content: text, // names of the files
  serviceLogId: text,
})
export type ServiceLogFinishElem = ValueOf<typeof ServiceLogFinishElem>

export const MallGoodsElem = record('Mall_GoodsElem', {
  goodsId: id,
  goodsImg: text,
  goodsName: text,
  goodsDesc: text,
  goodsPrice: fen,
})
export type MallGoodsElem = ValueOf<typeof MallGoodsElem>

export const MallOrderElem = record('Mall_OrderElem', {
  orderSn: text,
  goodsImg: text,
  goodsName: text,
  orderAmount: fen,
})
export type MallOrderElem = ValueOf<typeof MallOrderElem>

export const MallCouponElem = record('Mall_CouponElem', { couponId: id, couponName: text, description: text })
export type MallCouponElem = ValueOf<typeof MallCouponElem>

/** A payment request that can still be withdrawn. */
export const PayApplicationTip = record('PayApplicationTip', { discountPrice: text, orderSn: text })
export type PayApplicationTip = ValueOf<typeof PayApplicationTip>

export const ServiceEndedTip = record('ServiceEndedTip', { content: text })
export type ServiceEndedTip = ValueOf<typeof ServiceEndedTip>

export const PaidTip = record('PaidTip', { paidAmount: text })
export type PaidTip = ValueOf<typeof PaidTip>
