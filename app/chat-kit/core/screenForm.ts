/** The wide forms need room on both sides: a phone on its side is too low for them. */
export const hasRoomForWide = (width: number, height: number) => height >= 480 && (width > 900 || width > 1.1 * height)

const { innerWidth, innerHeight, screen } = window

/** A keyboard that is open takes its room from the page. */
const height = Math.max(innerHeight, (innerWidth * screen.height) / screen.width)

/** Whether the chat takes the wide forms. Measured once, so that no page changes its form while it is open. */
export const isWide = hasRoomForWide(innerWidth, height)
