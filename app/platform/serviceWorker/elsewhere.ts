/** The address of a window that has stopped because the app was opened in another one. */
export const elsewhere = '/?elsewhere=1'
export const isElsewhere = (address: string) => address.endsWith(elsewhere)
