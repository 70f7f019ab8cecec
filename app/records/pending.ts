import { boolean, id, integer, record, text, type ValueOf } from './mapping'

/** A category of pending tasks or unread news. */
export const PendingEntity = record('PendingEntity', {
  unread: integer,
  title: text,
  overview: text,
  iconUrl: text,
  id, // 1 announcements, 2 and 3 the tabs of the external tasks
  sort: integer,
  flagName: text,
})
export type PendingEntity = ValueOf<typeof PendingEntity>

/** A reminder of work orders in a service group that are overdue, or soon will be. */
export const WordOrderEntity = record('WordOrderEntity', {
  gid: id,
  groupName: text,
  groupId: text, // the chat group's id
  avatar: text,
  id,
  isExpired: boolean,
  status: integer,
  timeoutCount: integer,
  timeoutSoonCount: integer,
})
export type WordOrderEntity = ValueOf<typeof WordOrderEntity>

export const ShopHomeBannerEntity = record('ShopHomeBannerEntity', {
  id,
  url: text,
  link: text,
  name: text,
  title: text,
  redirectType: text, // "1" goods, "2" topic, else web page
  redirectValue: text, // id or URL of the target
})
export type ShopHomeBannerEntity = ValueOf<typeof ShopHomeBannerEntity>

/** The parameters of a payment with WeChat. */
export const PayEntity = record('PayEntity', {
  nonceStr: text,
  partnerId: text,
  timeStamp: text,
  appId: text,
  packageValue: text,
  prepayId: text,
  sign: text,
  extData: text,
})
export type PayEntity = ValueOf<typeof PayEntity>
