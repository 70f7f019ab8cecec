/** Filters by a request's "agentTenantType": 1 all, 2 all except tenants, 3 only tenants. */
export const matchesTenantType =
  (agentTenantType: unknown) =>
  ({ isTenant }: { isTenant: boolean }) =>
    Number(agentTenantType) === 1 || isTenant === (Number(agentTenantType) === 3)
