/** The wide layout needs both width and height, so a phone in landscape does not get it. */
export const fitsWideLayout = (width: number, height: number) => height >= 480 && (width > 900 || width > 1.1 * height)

const { innerWidth, innerHeight, screen } = window

/** Computed from the screen, because an open keyboard reduces `innerHeight`. */
const height = Math.max(innerHeight, (innerWidth * screen.height) / screen.width)

/** Whether the chat uses the wide layout. Measured once, so that open pages don't change their layout. */
export const isWide = fitsWideLayout(innerWidth, height)
