import { integer, record, text, type ValueOf } from '../mapping'

export const UserInfoEntity = record('UserInfoEntity', {
  userId: text,
  mobile: text,
  nickname: text,
  vipType: text,
  userType: text,
  token: text,
})
export type UserInfoEntity = ValueOf<typeof UserInfoEntity>

export const UserDetailEntity = record('UserDetailEntity', {
  userId: text,
  mobile: text,
  avatar: text,
  nickname: text,
  email: text,
  vipType: text,
  autherizedUserType: text,
  userType: text,
  autherizedStatus: text,
  sex: text,
  provinceCode: text,
  provinceName: text,
  cityCode: text,
  cityName: text,
  address: text,
  orderTotal: integer,
  roleName: text,
  notReadNotifyingTotal: integer,
})
export type UserDetailEntity = ValueOf<typeof UserDetailEntity>

export const TestEntity = record('TestEntity', {
  data: text,
})
export type TestEntity = ValueOf<typeof TestEntity>
