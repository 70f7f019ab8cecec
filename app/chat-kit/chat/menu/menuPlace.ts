import type { Message } from '../../../platform/chat'
import type { MenuContent } from './KitMessageTooltip'

/** Where a menu opens on the screen. */
export interface MenuPlace {
  content: MenuContent
  /** The edge of the menu that keeps its place, and how far it is from the same edge of the screen. */
  side: 'left' | 'right'
  inset: number
  opens: 'up' | 'down'
  /** Where it begins, from the top of the screen. */
  y: number
  /** How far the middle of the message is from that side of the menu; elsewhere than beside it there is no arrow. */
  arrow?: number
}

interface Point {
  x: number
  y: number
}

/** From the message to its menu. */
const gap = 10
const menuHeight = 240
/** At the finger, the menu is kept this far from the bottom. */
const fromBottom = 320

const widest = () => Math.min(window.innerWidth * 0.84, 350)

/** Beside the message where there is room for it, else at the finger. */
export function placeBesideMessage({ isSelf }: Message, row: DOMRect, bubble: DOMRect, finger: Point): MenuPlace {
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

/** For the bar beside a message. */
export const placeBelowButton = (content: MenuContent, { right: x, bottom: y }: DOMRect): MenuPlace => ({
  ...placeAt(true, { x, y }),
  content,
})

function placeAt(isSelf: boolean, { x, y }: Point) {
  const { innerWidth: width, innerHeight: height } = window
  const place = { opens: 'down', y: Math.min(y, height - fromBottom) } as const
  return isSelf
    ? ({ ...place, side: 'right', inset: width - Math.max(x, widest()) } as const)
    : ({ ...place, side: 'left', inset: Math.min(x, width - widest()) } as const)
}
