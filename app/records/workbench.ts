import { any, boolean, id, integer, list, money, record, text, type ValueOf } from './mapping'

export const HomeAttorneyList = record('HomeAttorneyList', {
  sex: text,
  cityName: text,
  strengthsList: list(text),
  introduction: text,
  lawOffice: text,
  provinceCode: text,
  cityCode: text,
  userId: text,
  avatar: text,
  strengths: text,
  provinceName: text,
  seniority: integer,
  nickname: text,
  serveTotal: integer,
})
export type HomeAttorneyList = ValueOf<typeof HomeAttorneyList>

export const HomeArticleList = record('HomeArticleList', {
  viceTitle: text,
  readTotal: integer,
  id,
  title: text,
  image: text,
  type: text,
  createTime: text,
  url: text,
})
export type HomeArticleList = ValueOf<typeof HomeArticleList>

export const HomeBannerList = record('HomeBannerList', {
  id,
  title: text,
  image: text,
  url: text,
})
export type HomeBannerList = ValueOf<typeof HomeBannerList>

export const HomeEntity = record('HomeEntity', {
  attorneyList: list(HomeAttorneyList),
  articleList: list(HomeArticleList),
  noticeList: list(text),
  bannerList: list(HomeBannerList),
  agentTotal: integer,
})
export type HomeEntity = ValueOf<typeof HomeEntity>

/** A figure of the workbench. */
export const Home1Entity = record('Home1Entity', {
  value: integer,
  name: text,
})
export type Home1Entity = ValueOf<typeof Home1Entity>

export const HomeImTabEntity = record('HomeImTabEntity', {
  id,
  name: text,
  icon: text,
  linkType: integer,
  linkUrl: text,
  linkCode: text,
  appIndexShow: integer,
  isAppIndexShow: boolean,
  appFee: money,
  isAppFee: boolean,
})
export type HomeImTabEntity = ValueOf<typeof HomeImTabEntity>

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

export const HomeHotGoodEntity = record('HomeHotGoodEntity', {
  hasNext: boolean,
  pages: integer,
  total: integer,
  goods: list(HomeHotGoodGoods),
})
export type HomeHotGoodEntity = ValueOf<typeof HomeHotGoodEntity>
