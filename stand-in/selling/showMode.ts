import { ofTenantType } from '../statistics/ofTenantType'

/** The display mode shows the whole platform, else tenants are left out, as the statistics do at first. */
export const tenantTypeFor = (showMode: string | undefined) => (showMode === '1' ? 1 : 2)

export const isShownIn = (showMode: string | undefined) => ofTenantType(tenantTypeFor(showMode))
