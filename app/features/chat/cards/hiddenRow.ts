/** Returned by a row builder to hide the message. With null, the chat kit would draw its default row. */
export const hiddenRow = false
