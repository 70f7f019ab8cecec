import { hasPermission } from '../../../../core/account/hasPermission'

/** The team that a category belongs to. Each team has its own tab, and a permission to change its categories. */
export interface CategoryType {
  name: string
  value: string
  permission: string
}

export const categoryTypeList: CategoryType[] = [
  { name: '法务', value: '1', permission: 'evidence' },
  { name: '客户经理', value: '2', permission: 'agent_evidence' },
]

/** The types of categories that the user may change. */
export const getManagedTypes = () => categoryTypeList.filter(({ permission }) => hasPermission(permission))
