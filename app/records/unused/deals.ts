import { any, boolean, integer, list, record, text, type ValueOf } from '../mapping'

export const DealEntity = record('DealEntity', {
  userId: text,
  avatar: text,
  nickname: text,
  mobile: text,
  userTypeStr: text,
  vipTypeStr: text,
  userType: text,
  vipType: text,
  invalidVipType: integer,
  userAccountType: integer,
  expireType: integer,
  hasChild: boolean,
  vipValidDate: text,
  vipInfoList: list(any),
  invalidVipTypeText: text,
})
export type DealEntity = ValueOf<typeof DealEntity>
