/** The address of a window that has given way to another one. */
export const elsewhere = '/?elsewhere'
