/** The address of a window that has given way to another one. */
export const elsewhere = '/?elsewhere=1'
/** The same in builds whose next start does not ask a newer one to take over. */
const formerElsewhere = '/?elsewhere'

export const isOfFormerBuild = (address: string) => address.endsWith(formerElsewhere)
export const isElsewhere = (address: string) => address.endsWith(elsewhere) || isOfFormerBuild(address)
