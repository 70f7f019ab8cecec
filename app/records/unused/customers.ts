import { id, record, text, type ValueOf } from '../mapping'

export const OpenSeaCustomersEntity = record('OpenSeaCustomersEntity', {
  id,
  name: text,
  userType: text,
  mobile: text,
  intentionLevelStr: text,
})
export type OpenSeaCustomersEntity = ValueOf<typeof OpenSeaCustomersEntity>

export const UserRecordEntity = record('UserRecordEntity', {
  id,
  name: text,
  userType: text,
  mobile: text,
  intentionLevelStr: text,
  allowStartOutbound: text,
  isOwn: text,
})
export type UserRecordEntity = ValueOf<typeof UserRecordEntity>
