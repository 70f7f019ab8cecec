import { boolean, id, integer, record, text, type ValueOf } from './mapping'

/** Something that waits for the user. */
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

/** The reminder of a legal group's late work orders. */
export const WordOrderEntity = record('WordOrderEntity', {
  gid: id,
  groupName: text,
  groupId: text, // of the chat group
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
  redirectValue: text, // id or address of the target
})
export type ShopHomeBannerEntity = ValueOf<typeof ShopHomeBannerEntity>

/** What WeChat needs to take a payment. */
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
