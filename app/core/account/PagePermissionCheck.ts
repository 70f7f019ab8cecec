import { StorageManager } from './StorageManager'

/**
 * Whether the user has one of these roles, and is not an administrator too. Administrators see all boards, not the board of one
 * role.
 */
function hasOnly(...wanted: string[]) {
  const roles = StorageManager.userLoginEntity?.roles ?? []
  return wanted.some((role) => roles.includes(role)) && !roles.includes('admin') && !roles.includes('admin1')
}

/** Which statistics boards the user's roles open. Nothing uses these checks yet: the boards depend on permissions. */
export const PagePermissionCheck = {
  tenantPermissionCheck: () => hasOnly('agent_2'),
  mediatorPermissionCheck: () => hasOnly('mediator_1'),
  legalPermissionCheck: () => hasOnly('legal_1'),
  saleDirectPermissionCheck: () => hasOnly('secretary', 'vice_president'),
}
