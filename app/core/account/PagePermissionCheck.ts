import { StorageManager } from './StorageManager'

/**
 * Whether the user has one of these roles, and is not an administrator too. Administrators see the statistics of all roles, not
 * of one.
 */
function hasNonAdminRole(...wantedRoles: string[]) {
  const roles = StorageManager.userLoginEntity?.roles ?? []
  return wantedRoles.some((role) => roles.includes(role)) && !roles.includes('admin') && !roles.includes('admin1')
}

/** Which statistics boards the user's roles open. Nothing uses these checks yet: the boards depend on permissions. */
export const PagePermissionCheck = {
  tenantPermissionCheck: () => hasNonAdminRole('agent_2'),
  mediatorPermissionCheck: () => hasNonAdminRole('mediator_1'),
  legalPermissionCheck: () => hasNonAdminRole('legal_1'),
  saleDirectPermissionCheck: () => hasNonAdminRole('secretary', 'vice_president'),
}
