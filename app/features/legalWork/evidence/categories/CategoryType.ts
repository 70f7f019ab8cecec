import { mayUse } from '../../../../core/account/mayUse'

/** Whose categories they are. Each kind has a tab of its own, and a permission to change what is in it. */
export interface CategoryType {
  name: string
  value: string
  permission: string
}

export const categoryTypeList: CategoryType[] = [
  { name: '法务', value: '1', permission: 'evidence' },
  { name: '客户经理', value: '2', permission: 'agent_evidence' },
]

/** What the logged-in user may change. */
export const managedTypes = () => categoryTypeList.filter(({ permission }) => mayUse(permission))
