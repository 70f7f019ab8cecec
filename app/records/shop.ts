import { boolean, double, fen, id, integer, list, pageOf, record, text, type ValueOf } from './mapping'

export const SpecialDetailGoodListParams = record('SpecialDetailGoodListParams', {})
export type SpecialDetailGoodListParams = ValueOf<typeof SpecialDetailGoodListParams>

export const SpecialDetailGoodList = record('SpecialDetailGoodList', {
  createBy: id,
  createTime: text,
  descript: text,
  detail: text,
  expressFee: fen,
  gallery: text,
  id,
  idCategory: id,
  isHot: boolean,
  isNew: boolean,
  isOnSale: boolean,
  likeNum: integer,
  marketingPrice: fen,
  merchantCode: text,
  name: text,
  params: SpecialDetailGoodListParams,
  pic: text,
  platformType: integer,
  price: fen,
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
  pid: id, // id of the parent category
  descript: text,
})
export type ShopCategoryEntity = ValueOf<typeof ShopCategoryEntity>

export const CouponListRecords = record('CouponListRecords', {
  days: integer,
  desc: text,
  discount: double, // in yuan
  endTime: text,
  id,
  min: double, // the lowest order total, in yuan
  name: text,
  startTime: text,
  tag: text,
  timeType: integer,
  total: integer,
})
export type CouponListRecords = ValueOf<typeof CouponListRecords>

export const CouponListEntity = pageOf('CouponListEntity', CouponListRecords)
export type CouponListEntity = ValueOf<typeof CouponListEntity>

/** The price of an order before it is placed. */
export const CreateShopOrderEntity = record('CreateShopOrderEntity', {
  totalPrice: fen,
  totalExpressFee: fen,
  couponPrice: fen,
  realPrice: fen,
})
export type CreateShopOrderEntity = ValueOf<typeof CreateShopOrderEntity>

/** The shop's customer service in the chat. */
export const ServiceEntity = record('ServiceEntity', {
  serviceId: text,
  serviceAvatar: text,
  serviceNickName: text,
})
export type ServiceEntity = ValueOf<typeof ServiceEntity>

/** Goods in a list. */
export const GoodsModel = record('GoodsModel', {
  idGoods: id,
  id,
  name: text,
  descript: text,
  pic: text,
  stock: integer,
  price: fen,
  marketingPrice: fen,
})
export type GoodsModel = ValueOf<typeof GoodsModel>

/** A page of goods. */
export const HotEntity = record('HotEntity', { hasNext: boolean, data: list(GoodsModel), records: list(GoodsModel) })
export type HotEntity = ValueOf<typeof HotEntity>

export const GoodsModelDetail = record('GoodsModelDetail', {
  id,
  name: text,
  descript: text,
  detail: text, // HTML
  gallery: text, // URLs of images, separated by commas
  pic: text,
  isOnSale: boolean,
  stock: integer, // null: unlimited
  price: fen,
  marketingPrice: fen,
  expressFee: fen,
})
export type GoodsModelDetail = ValueOf<typeof GoodsModelDetail>

export const VModel = record('VModel', { id, name: text })
export type VModel = ValueOf<typeof VModel>

/** A property of goods that the buyer chooses, such as the colour, with its values. */
export const TreeModel = record('TreeModel', { k: text.or(''), k_s: text, v: list(VModel).or([]) })
export type TreeModel = ValueOf<typeof TreeModel>

/** A combination of `VModel` values that is on sale. */
export const ListModel = record('ListModel', {
  id,
  code: text.or(''), // ids of the values, one for each property, separated by commas
  price: fen,
  stock_num: integer,
})
export type ListModel = ValueOf<typeof ListModel>

export const SkuModel = record('SkuModel', { tree: list(TreeModel).or([]), list: list(ListModel).or([]) })
export type SkuModel = ValueOf<typeof SkuModel>

export const GoodsModelAndSku = record('GoodsModelAndSku', { goods: GoodsModelDetail, sku: SkuModel })
export type GoodsModelAndSku = ValueOf<typeof GoodsModelAndSku>

/** Goods with a quantity, in the cart or in an order. */
export const GoodsListModel = record('GoodsListModel', {
  id,
  idGoods: id,
  idSku: id,
  name: text,
  descript: text,
  skuCodeName: text,
  pic: text,
  price: fen,
  marketingPrice: fen,
  count: integer,
  stock: integer,
})
export type GoodsListModel = ValueOf<typeof GoodsListModel>

const orderFields = {
  id,
  orderSn: text,
  orderStatus: integer,
  totalPrice: fen,
  realPrice: fen,
  shippingAmount: fen,
  consignee: text,
  mobile: text,
  province: text,
  city: text,
  district: text,
  addressDetail: text,
  areaCode: text,
  items: list(GoodsListModel),
}

/** An order in a list. */
export const OrderModel = record('OrderModel', orderFields)
export type OrderModel = ValueOf<typeof OrderModel>

export const OrderPageEntity = record('OrderPageEntity', { hasNext: boolean, records: list(OrderModel) })
export type OrderPageEntity = ValueOf<typeof OrderPageEntity>

export const OrderDetailModel = record('OrderDetailModel', {
  ...orderFields,
  couponPrice: fen,
  payStatus: integer, // 2 paid
  shippingSn: text,
  shippingExpress: text,
  shippingTime: text,
  consigneeAddress: text,
  message: text,
  createTime: text,
})
export type OrderDetailModel = ValueOf<typeof OrderDetailModel>

export const ShippingAddressModel = record('ShippingAddressModel', {
  id,
  name: text,
  tel: text,
  province: text,
  city: text,
  district: text,
  areaCode: text,
  wholeAddressInfo: text,
  isDefault: boolean,
})
export type ShippingAddressModel = ValueOf<typeof ShippingAddressModel>

/** An address in the form that edits it. */
export const AddressModel = record('AddressModel', {
  id,
  idUser: id,
  name: text,
  tel: text,
  province: text,
  city: text,
  district: text,
  areaCode: text,
  addressDetail: text,
  isDefault: boolean,
  isDelete: boolean,
})
export type AddressModel = ValueOf<typeof AddressModel>

/** The user's profile in the shop. */
export const UserInfoModel = record('UserInfoModel', {
  id: text,
  avatar: text,
  nickName: text,
  mobile: text,
  gender: text,
  accountNo: id,
  unPayOrderCount: integer,
  unSendOrderCount: integer,
  shippedOrderCount: integer,
  isCustomer: boolean, // the user works for the shop's customer service
})
export type UserInfoModel = ValueOf<typeof UserInfoModel>
