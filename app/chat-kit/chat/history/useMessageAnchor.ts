import { type RefObject, useRef } from 'react'
import type { VirtualizerHandle } from 'virtua'

/**
 * Keeps the message at `index` in its position on the screen while other rows change. Returns a function to be called after each
 * change of the list. It returns false if `index` is negative, which means that no message has to be kept.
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
