import { boolean, id, integer, list, money, record, text, type ValueOf } from '../mapping'
import { HomeHotGoodGoods } from '../workbench'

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

export const HomeHotGoodEntity = record('HomeHotGoodEntity', {
  hasNext: boolean,
  pages: integer,
  total: integer,
  goods: list(HomeHotGoodGoods),
})
export type HomeHotGoodEntity = ValueOf<typeof HomeHotGoodEntity>
