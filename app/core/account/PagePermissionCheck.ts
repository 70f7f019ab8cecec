import { StorageManager } from './StorageManager'

/** Administrators see every board, so the checks for single roles leave them out. */
function hasOnly(...wanted: string[]) {
  const roles = StorageManager.userLoginEntity?.roles ?? []
  return wanted.some((role) => roles.includes(role)) && !roles.includes('admin') && !roles.includes('admin1')
}

/** Which statistics boards the logged-in user may see. */
export const PagePermissionCheck = {
  tenantPermissionCheck: () => hasOnly('agent_2'),
  mediatorPermissionCheck: () => hasOnly('mediator_1'),
  legalPermissionCheck: () => hasOnly('legal_1'),
  saleDirectPermissionCheck: () => hasOnly('secretary', 'vice_president'),
}
