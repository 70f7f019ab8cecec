/** In place of a row: nothing is drawn. With null the kit would draw the message. */
export const noRoom = false
