import { type RefObject, useRef } from 'react'
import type { VirtualizerHandle } from 'virtua'

/**
 * Keeps the message at `index` in its position on the screen while other rows change. Returns a function to be called after each
 * change of the list. That function returns false if there is no message to keep, because `index` is negative.
 */
export function useMessageAnchor(index: number, list: RefObject<VirtualizerHandle | null>, scroller: RefObject<HTMLElement | null>) {
  const anchorTop = useRef<number | null>(null)
  return (): boolean => {
    if (index < 0) {
      anchorTop.current = null
      return false
    }
    const scrollElement = scroller.current!
    const top = list.current!.getItemOffset(index) - scrollElement.scrollTop
    anchorTop.current ??= top
    scrollElement.scrollTop += top - anchorTop.current
    return true
  }
}
