const { innerWidth, innerHeight, screen } = window

/** A keyboard that is open takes its room from the page. */
const height = Math.max(innerHeight, (innerWidth * screen.height) / screen.width)

/**
 * Whether the chat takes the wide forms, for which a phone on its side is too low. Measured once, so that no page changes
 * its form while it is open.
 */
export const isWide = height >= 480 && (innerWidth > 900 || innerWidth > 1.1 * height)
