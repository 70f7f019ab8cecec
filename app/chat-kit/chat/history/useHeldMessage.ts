import { type RefObject, useRef } from 'react'
import type { VirtualizerHandle } from 'virtua'

/**
 * Keeps a message where it stands on the screen, whatever comes in above and below: whatever changes the list asks for it.
 * Answers whether there is one to be kept; its index is below 0 when there is none.
 */
export function useHeldMessage(index: number, list: RefObject<VirtualizerHandle | null>, scroller: RefObject<HTMLElement | null>) {
  const heldAt = useRef<number | null>(null)
  return (): boolean => {
    if (index < 0) {
      heldAt.current = null
      return false
    }
    const frame = scroller.current!
    const top = list.current!.getItemOffset(index) - frame.scrollTop
    heldAt.current ??= top
    frame.scrollTop += top - heldAt.current
    return true
  }
}
