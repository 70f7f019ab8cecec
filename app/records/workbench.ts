import { any, boolean, id, integer, money, record, text, type ValueOf } from './mapping'

/** A number on the workbench, with its name. */
export const Home1Entity = record('Home1Entity', {
  value: integer,
  name: text,
})
export type Home1Entity = ValueOf<typeof Home1Entity>

export const HomeHotGoodGoodsParams = record('HomeHotGoodGoodsParams', {})
export type HomeHotGoodGoodsParams = ValueOf<typeof HomeHotGoodGoodsParams>

export const HomeHotGoodGoods = record('HomeHotGoodGoods', {
  createBy: text,
  createTime: text,
  descript: text,
  detail: text,
  expressFee: any,
  gallery: text,
  id,
  idCategory: id,
  isHot: boolean,
  isNew: boolean,
  isOnSale: boolean,
  likeNum: integer,
  marketingPrice: any,
  merchantCode: text,
  name: text,
  params: HomeHotGoodGoodsParams,
  pic: text,
  platformType: integer,
  price: money,
  remark: text,
  salesVolume: any,
  searchValue: text,
  sort: integer,
  status: integer,
  stock: integer,
  updateBy: id,
  updateTime: text,
})
export type HomeHotGoodGoods = ValueOf<typeof HomeHotGoodGoods>
