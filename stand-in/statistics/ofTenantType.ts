/** What a request's "agentTenantType" asks for: 1 all, 2 that of partners and franchises, 3 that of tenants. */
export const ofTenantType =
  (agentTenantType: unknown) =>
  ({ isTenant }: { isTenant: boolean }) =>
    Number(agentTenantType) === 1 || isTenant === (Number(agentTenantType) === 3)
