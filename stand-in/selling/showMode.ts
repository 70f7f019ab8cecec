import { matchesTenantType } from '../statistics/matchesTenantType'

/** In display mode, boards show the whole platform. Otherwise they leave out tenants, as the statistics do by default. */
export const tenantTypeFor = (showMode: string | undefined) => (showMode === '1' ? 1 : 2)

export const matchesShowMode = (showMode: string | undefined) => matchesTenantType(tenantTypeFor(showMode))
