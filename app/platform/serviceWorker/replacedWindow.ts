/** The address of a window that has stopped because the app was opened in another one. */
export const replacedWindowUrl = '/?elsewhere=1'
export const isReplacedWindow = (address: string) => address.endsWith(replacedWindowUrl)
