import type { Message } from '../../../platform/chat'
import type { MenuContent } from './KitMessageTooltip'

/** Where a menu opens on the screen. */
export interface MenuPosition {
  content: MenuContent
  /** The left or right edge of the menu is `inset` pixels away from the same edge of the screen. */
  side: 'left' | 'right'
  inset: number
  opens: 'up' | 'down'
  /** Distance from the top of the screen to the upper edge of a menu that opens down, or to the lower edge of one that opens up. */
  y: number
  /**
   * Distance from the menu's `side` to the middle of the message, to which an arrow points. Undefined if the menu is not next to the
   * message.
   */
  arrow?: number
}

interface Point {
  x: number
  y: number
}

/** Distance between a message and its menu. */
const gap = 10
const menuHeight = 240
/** A menu at the finger begins at least this far above the bottom of the screen. */
const minSpaceBelow = 320

const maxMenuWidth = () => Math.min(window.innerWidth * 0.84, 350)

/** Places the menu above or below the message if there is enough room, otherwise at the finger. */
export function placeBesideMessage({ isSelf }: Message, row: DOMRect, bubble: DOMRect, finger: Point): MenuPosition {
  const { innerWidth: width, innerHeight: height } = window
  const isTall = height < row.height + 350
  const isKeyboardOpen = height < 600
  const hasRoomAbove = bubble.top >= (isKeyboardOpen ? 220 : 300)
  const hasRoomBelow = bubble.bottom + gap + menuHeight < height
  if (isTall || !(hasRoomAbove || hasRoomBelow)) return { ...placeAt(isSelf, finger), content: 'all' }
  const middle = (bubble.left + bubble.right) / 2
  return {
    content: 'all',
    ...(isSelf
      ? { side: 'right', inset: width - row.right, arrow: row.right - middle }
      : { side: 'left', inset: row.left, arrow: middle - row.left }),
    ...(hasRoomAbove ? { opens: 'up', y: bubble.top - gap } : { opens: 'down', y: bubble.bottom + gap }),
  }
}

/** Places the menu below a button of `HoverBar`. */
export const placeBelowButton = (content: MenuContent, { right: x, bottom: y }: DOMRect): MenuPosition => ({
  ...placeAt(true, { x, y }),
  content,
})

function placeAt(isSelf: boolean, { x, y }: Point) {
  const { innerWidth: width, innerHeight: height } = window
  const position = { opens: 'down', y: Math.min(y, height - minSpaceBelow) } as const
  return isSelf
    ? ({ ...position, side: 'right', inset: width - Math.max(x, maxMenuWidth()) } as const)
    : ({ ...position, side: 'left', inset: Math.min(x, width - maxMenuWidth()) } as const)
}
