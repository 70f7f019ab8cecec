import { id, integer, list, record, text, type ValueOf } from './mapping'

export const SystemNotifyEntity = record('SystemNotifyEntity', {
  id,
  content: text,
  uid: id,
  isRead: text,
  createTime: text,
})
export type SystemNotifyEntity = ValueOf<typeof SystemNotifyEntity>

/** A category of system messages, such as those about orders. It is also called a module. */
export const SysNotifyCategoryEntity = record('SysNotifyCategoryEntity', {
  color: text, // hexadecimal digits
  icon: text,
  name: text,
  unReadCount: integer,
  value: integer, // sent as notifyModuleType
  colorValue: integer, // `color` as a number, set by the message page
})
export type SysNotifyCategoryEntity = ValueOf<typeof SysNotifyCategoryEntity>

export const SysNotifyListRows = record('SysNotifyListRows', {
  notifyBizTypeName: text,
  content: text,
  createTime: text,
  icon: text,
  id,
  notifyBizParams: text, // JSON with h5Url and bizId
  title: text,
})
export type SysNotifyListRows = ValueOf<typeof SysNotifyListRows>

export const SysNotifyListEntity = record('SysNotifyListEntity', {
  rows: list(SysNotifyListRows),
  total: integer,
})
export type SysNotifyListEntity = ValueOf<typeof SysNotifyListEntity>

export const SysNotifyConfigBizList = record('SysNotifyConfigBizList', {
  bizName: text,
  bizValue: integer, // sent as bizType
  enablePush: integer, // 1 on, 0 off
})
export type SysNotifyConfigBizList = ValueOf<typeof SysNotifyConfigBizList>

/** Which messages of a module are pushed. */
export const SysNotifyConfigEntity = record('SysNotifyConfigEntity', {
  bizList: list(SysNotifyConfigBizList),
  moduleName: text,
})
export type SysNotifyConfigEntity = ValueOf<typeof SysNotifyConfigEntity>
