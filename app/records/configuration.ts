import { any, boolean, id, integer, list, record, text, type ValueOf } from './mapping'

export const DynamicDomainResult = record('DynamicDomainResult', {
  appType: integer,
  bizType: integer, // 1 back end, 2 H5 pages, 4 charts
  domainUrl: text,
  expirationTime: any,
  id,
  ip: text,
  level: integer, // domains with a lower level are used first
  osType: integer,
  phone: text,
  status: integer,
  invalid: boolean, // set once requests to the domain have failed
  versionCode: any,
})
export type DynamicDomainResult = ValueOf<typeof DynamicDomainResult>

export const DynamicDomainEntity = record('DynamicDomainEntity', {
  expireTime: integer,
  result: list(DynamicDomainResult),
})
export type DynamicDomainEntity = ValueOf<typeof DynamicDomainEntity>

export const VersionUpdateEntity = record('VersionUpdateEntity', {
  versionsCode: integer, // build number
  versionsName: text,
  url: text,
  content: text,
  isCompel: text, // "0" compulsory
  size: integer,
  isReminder: integer, // 1: the app offers the update when it starts, else only when the user checks for updates
  isSkipAppMarket: boolean,
  md5: text,
  versionDesc: list(text), // change notes, one line each
})
export type VersionUpdateEntity = ValueOf<typeof VersionUpdateEntity>

export const CommonConfigEntity = record('CommonConfigEntity', {
  isVerifyContent: boolean,
  isUseLawMarket: boolean, // the marketplace is open
  lawMarketHint: text, // shown while the marketplace is closed
  isRecruited: boolean,
  isAutherized: boolean,
  recruitedHint: text,
  humanCustomerQrcode: text,
  isUpdatePass: boolean, // the user must change the password
})
export type CommonConfigEntity = ValueOf<typeof CommonConfigEntity>

/** An entry of one of the back end's dictionaries. */
export const BillDictEntity = record('BillDictEntity', {
  dictCode: id,
  dictLabel: text,
  dictType: text,
  dictValue: text,
})
export type BillDictEntity = ValueOf<typeof BillDictEntity>

/** The phone, as described in requests. */
export const DeviceInfoEntity = record('DeviceInfoEntity', {
  imei: text,
  oaid: text,
  vendor: text,
  systemModel: text,
  systemVersion: text,
  deviceBrand: text,
  deviceImei: text,
})
export type DeviceInfoEntity = ValueOf<typeof DeviceInfoEntity>

/** This build of the app. */
export const AppInfoEntity = record('AppInfoEntity', {
  version: text,
  versionCode: text, // build number
})
export type AppInfoEntity = ValueOf<typeof AppInfoEntity>
