import { queryScopes } from '../shared/queryScopes'
import type { TypeLevel } from '../shared/TypeLevel'

interface SortType {
  name: string
  orderByType: number
}

export const sortTypeList: SortType[] = [
  { name: '创建时间正序', orderByType: 1 },
  { name: '创建时间倒序', orderByType: 2 },
  { name: '意向级别正序', orderByType: 3 },
  { name: '意向级别倒序', orderByType: 4 },
]

/** Which customers are shown, and in which order, as long as the user has chosen nothing. */
export const startingFilter = {
  queryScope: queryScopes.只看我的,
  typeLevel: null as TypeLevel | null,
  userType: '',
  startTime: '',
  endTime: '',
  sortType: null as SortType | null,
}
export type CustomerFilter = typeof startingFilter

export const paramsOf = ({ queryScope, typeLevel, userType, startTime, endTime, sortType }: CustomerFilter) => ({
  queryScope,
  intentionLevel: typeLevel?.value ?? null,
  userType,
  beginTime: startTime,
  endTime,
  orderByType: sortType?.orderByType ?? null,
})
