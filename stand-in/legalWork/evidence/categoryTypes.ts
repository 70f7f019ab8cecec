import type { User } from '../../people'

/** The types of evidence categories, each with the permission to change such categories. */
export const categoryTypes = [
  { type: 1, permission: 'evidence' },
  { type: 2, permission: 'agent_evidence' },
]

export const typesManagedBy = ({ permissions }: User) =>
  categoryTypes.filter(({ permission }) => permissions.includes(permission)).map(({ type }) => type)
