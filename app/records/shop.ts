import { boolean, double, id, integer, list, money, record, text, type ValueOf } from './mapping'

export const SpecialDetailGoodListParams = record('SpecialDetailGoodListParams', {})
export type SpecialDetailGoodListParams = ValueOf<typeof SpecialDetailGoodListParams>

export const SpecialDetailGoodList = record('SpecialDetailGoodList', {
  createBy: id,
  createTime: text,
  descript: text,
  detail: text,
  expressFee: money,
  gallery: text,
  id,
  idCategory: id,
  isHot: boolean,
  isNew: boolean,
  isOnSale: boolean,
  likeNum: integer,
  marketingPrice: money, // in fen
  merchantCode: text,
  name: text,
  params: SpecialDetailGoodListParams,
  pic: text,
  platformType: integer,
  price: money, // in fen
  remark: text,
  salesVolume: integer,
  searchValue: text,
  sort: integer,
  status: integer,
  stock: integer,
  updateBy: id,
  updateTime: text,
})
export type SpecialDetailGoodList = ValueOf<typeof SpecialDetailGoodList>

/** A promotion page. */
export const SpecialDetailEntity = record('SpecialDetailEntity', {
  content: text, // HTML
  goodList: list(SpecialDetailGoodList),
  id,
  picUrl: text,
  price: double,
  readCount: text,
  sortOrder: integer,
  subtitle: text,
  title: text,
})
export type SpecialDetailEntity = ValueOf<typeof SpecialDetailEntity>

export const ShopCategoryEntity = record('ShopCategoryEntity', {
  id,
  name: text,
  url: text,
  icon: text,
  iconUrl: text,
  pid: id, // parent
  descript: text,
})
export type ShopCategoryEntity = ValueOf<typeof ShopCategoryEntity>

export const CouponListRecords = record('CouponListRecords', {
  days: integer,
  desc: text,
  discount: double, // in yuan
  endTime: text,
  id,
  min: double, // threshold in yuan
  name: text,
  startTime: text,
  tag: text,
  timeType: integer,
  total: integer,
})
export type CouponListRecords = ValueOf<typeof CouponListRecords>

export const CouponListEntity = record('CouponListEntity', {
  hasNext: boolean,
  pages: integer,
  records: list(CouponListRecords),
  total: integer,
})
export type CouponListEntity = ValueOf<typeof CouponListEntity>

/** The price of an order before it is placed, in fen. */
export const CreateShopOrderEntity = record('CreateShopOrderEntity', {
  totalPrice: money,
  totalExpressFee: money,
  couponPrice: money,
  realPrice: money,
})
export type CreateShopOrderEntity = ValueOf<typeof CreateShopOrderEntity>

/** The shop's customer service in the chat. */
export const ServiceEntity = record('ServiceEntity', {
  serviceId: text,
  serviceAvatar: text,
  serviceNickName: text,
})
export type ServiceEntity = ValueOf<typeof ServiceEntity>

export const OrderEntity = record('OrderEntity', {
  id,
  payType: text,
  payTypeText: text,
  status: text,
  payTime: text,
  money: double,
  orderSn: text,
  goodsName: text,
})
export type OrderEntity = ValueOf<typeof OrderEntity>

/** Goods of the shop, with prices in fen. */
export const GoodsModel = record('GoodsModel', {
  idGoods: id,
  id,
  name: text,
  descript: text,
  pic: text,
  stock: integer,
  price: money,
  marketingPrice: money,
})
export type GoodsModel = ValueOf<typeof GoodsModel>

/** A page of goods. */
export const HotEntity = record('HotEntity', { hasNext: boolean, data: list(GoodsModel), records: list(GoodsModel) })
export type HotEntity = ValueOf<typeof HotEntity>

/** One kind of goods in an order. */
export const GoodsListModel = record('GoodsListModel', {
  pic: text,
  name: text,
  descript: text,
  skuCodeName: text,
  price: money, // in fen
  count: integer,
})
export type GoodsListModel = ValueOf<typeof GoodsListModel>

/** An order of the shop, with prices in fen. */
export const OrderModel = record('OrderModel', {
  orderSn: text,
  id,
  orderStatus: integer,
  totalPrice: money,
  realPrice: money,
  items: list(GoodsListModel),
})
export type OrderModel = ValueOf<typeof OrderModel>

export const OrderPageEntity = record('OrderPageEntity', { hasNext: boolean, records: list(OrderModel) })
export type OrderPageEntity = ValueOf<typeof OrderPageEntity>
