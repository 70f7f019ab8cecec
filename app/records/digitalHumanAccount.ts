import { any, boolean, double, id, integer, list, money, pageOf, record, text, type ValueOf } from './mapping'

export const DigitalHumanVipGoodsListBenefitList = record('DigitalHumanVipGoodsListBenefitList', {
  description: text,
  icon: text,
  id,
  name: text,
  poster: text,
  bizValueName: text,
  platformServiceName: text,
  vipCardGoodsId: id,
  value: double,
})
export type DigitalHumanVipGoodsListBenefitList = ValueOf<typeof DigitalHumanVipGoodsListBenefitList>

export const DigitalHumanVipGoodsListEquityList = record('DigitalHumanVipGoodsListEquityList', {
  description: text,
  icon: text,
  id,
  name: text,
  poster: text,
  vipCardGoodsId: id,
})
export type DigitalHumanVipGoodsListEquityList = ValueOf<typeof DigitalHumanVipGoodsListEquityList>

export const DigitalHumanVipGoodsList = record('DigitalHumanVipGoodsList', {
  benefitList: list(DigitalHumanVipGoodsListBenefitList),
  description: text,
  duration: integer,
  equityList: list(DigitalHumanVipGoodsListEquityList),
  id,
  name: text,
  cornerMark: text,
  originalPrice: money,
  points: integer,
  price: double, // in yuan
  sort: integer,
  isDefault: boolean,
  vipCardId: id,
})
export type DigitalHumanVipGoodsList = ValueOf<typeof DigitalHumanVipGoodsList>

/** A membership card on sale. */
export const DigitalHumanVipEntity = record('DigitalHumanVipEntity', {
  goodsList: list(DigitalHumanVipGoodsList),
  id,
  name: text,
  sort: any,
  vipType: integer,
  vipTypeStr: text,
  bizValueName: text,
  platformServiceName: text,
})
export type DigitalHumanVipEntity = ValueOf<typeof DigitalHumanVipEntity>

/** The remaining quota of the user's membership. */
export const UserVipEquityEntity = record('UserVipEquityEntity', {
  figureCloneCount: text,
  figureCloneUnitName: text,
  textCount: text,
  textCountUnitName: text,
  videoCount: text,
  videoCountUnitName: text,
  voiceCloneCount: text,
  voiceCloneUnitName: text,
})
export type UserVipEquityEntity = ValueOf<typeof UserVipEquityEntity>

export const HumanUserInfoEntity = record('HumanUserInfoEntity', {
  awardPoints: integer,
  points: integer, // balance
  usablePoints: integer,
  userId: id,
  vipDiscount: integer,
  vipExpireDate: text,
  vipType: integer,
  isVip: boolean,
  nickName: text,
  avatar: text,
  accountNo: text,
  vipTypeName: text,
  hintText: text,
})
export type HumanUserInfoEntity = ValueOf<typeof HumanUserInfoEntity>

export const PointsGoodsListGoodsList = record('PointsGoodsListGoodsList', {
  givePoints: integer,
  id,
  points: integer,
  price: double, // in yuan
})
export type PointsGoodsListGoodsList = ValueOf<typeof PointsGoodsListGoodsList>

/** The packages of points on sale. */
export const PointsGoodsListEntity = record('PointsGoodsListEntity', {
  rechargeRatio: integer, // points per yuan
  goodsList: list(PointsGoodsListGoodsList),
})
export type PointsGoodsListEntity = ValueOf<typeof PointsGoodsListEntity>

export const GoldCoinDetailRecords = record('GoldCoinDetailRecords', {
  changeRemark: text,
  changeValue: integer,
  createTime: text,
  id,
})
export type GoldCoinDetailRecords = ValueOf<typeof GoldCoinDetailRecords>

/** A page of the points history. */
export const GoldCoinDetailEntity = pageOf('GoldCoinDetailEntity', GoldCoinDetailRecords)
export type GoldCoinDetailEntity = ValueOf<typeof GoldCoinDetailEntity>

export const MyCarmineRecords = record('MyCarmineRecords', {
  id,
  useNickname: text,
  redeemCode: text,
  useAvatar: text,
  usePhoneNumber: text,
  useStatus: integer, // 1 used
  useTime: text,
  useUserId: id,
})
export type MyCarmineRecords = ValueOf<typeof MyCarmineRecords>

/** A page of the user's card codes. */
export const MyCarmineEntity = pageOf('MyCarmineEntity', MyCarmineRecords)
export type MyCarmineEntity = ValueOf<typeof MyCarmineEntity>

export const ServiceRecordsRecords = record('ServiceRecordsRecords', {
  changeRecordType: integer,
  changeRemark: text,
  changeValue: integer,
  createTime: text,
  id,
  platformServiceId: id,
  serviceShowName: text,
  serviceTypeName: text,
  recordNo: text,
  useAssetTypeName: text,
  serviceType: integer, // 1 clones looks, 2 creates videos, 3 clones voices, 5 writes texts
  usableValue: integer,
  useAssetType: integer, // 1: the service was paid with points, else with quota
  userId: id,
})
export type ServiceRecordsRecords = ValueOf<typeof ServiceRecordsRecords>

/**
 * A page of the history of spent points and quota. Its "hasNext" is unreliable and left out, so "total" shows whether there are
 * more pages.
 */
export const ServiceRecordsEntity = record('ServiceRecordsEntity', {
  pages: integer,
  records: list(ServiceRecordsRecords),
  total: integer,
})
export type ServiceRecordsEntity = ValueOf<typeof ServiceRecordsEntity>
