/** The address of a window that has given way to another one. */
export const elsewhere = '/?elsewhere=1'
export const isElsewhere = (address: string) => address.endsWith(elsewhere)
