import { list, record, text, type ValueOf } from './mapping'

export const PermissionListUsableList = record('PermissionListUsableList', {
  key: text,
  name: text,
  url: text,
})
export type PermissionListUsableList = ValueOf<typeof PermissionListUsableList>

export const PermissionListVisibleList = record('PermissionListVisibleList', {
  key: text,
  name: text,
  url: text,
})
export type PermissionListVisibleList = ValueOf<typeof PermissionListVisibleList>

export const PermissionListEntity = record('PermissionListEntity', {
  usableList: list(PermissionListUsableList),
  visibleList: list(PermissionListVisibleList),
})
export type PermissionListEntity = ValueOf<typeof PermissionListEntity>
