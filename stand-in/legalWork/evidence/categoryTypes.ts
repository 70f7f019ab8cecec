import type { User } from '../../people'

/** The types of categories, with the permission to change them. */
export const categoryTypes = [
  { type: 1, permission: 'evidence' },
  { type: 2, permission: 'agent_evidence' },
]

export const typesManagedBy = ({ permissions }: User) =>
  categoryTypes.filter(({ permission }) => permissions.includes(permission)).map(({ type }) => type)
