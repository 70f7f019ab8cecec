/** So many screenshots go with a message. */
export const mostPhotos = 8
