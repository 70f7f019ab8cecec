import { useLayoutEffect, useRef } from 'react'

/** Elements whose focus announces the page: its title, the content of a page without a title, or a dialog. */
const landmarks = 'h1[tabindex], main[tabindex], [role=dialog]'

const isUsable = (element: Element | null) => element !== null && !element.matches('body, [inert], [inert] *, :disabled')

/** Makes screen readers announce the current page, unless a usable element has the focus. */
export function announcePage() {
  if (isUsable(document.activeElement)) return
  const elements = [...document.querySelectorAll<HTMLElement>(landmarks)]
  elements.findLast(isUsable)?.focus({ preventScroll: true })
}

/**
 * A button loses the focus when its tap disables or removes it. Returns a function that gives the focus back to the button, or to
 * the next usable one, unless another element has it by then.
 */
export function keepFocus(button: Element): () => void {
  if (document.activeElement !== button) return () => {}
  const isFurtherOn = (other: Element) => button.compareDocumentPosition(other) & Node.DOCUMENT_POSITION_FOLLOWING
  const onwards = [button as HTMLElement, ...[...document.querySelectorAll('button')].filter(isFurtherOn)]
  const giveBack = () => {
    if (!isUsable(document.activeElement)) onwards.find((next) => next.isConnected && isUsable(next))?.focus({ preventScroll: true })
    announcePage()
  }
  return () => void requestAnimationFrame(giveBack)
}

/** For a toolbar that may disappear while one of its buttons has the focus. The next button after it then gets the focus. */
export function useMoveFocusOnUnmount() {
  const bar = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    const element = bar.current!
    return () => {
      const { activeElement } = document
      if (element.contains(activeElement)) keepFocus(activeElement!)()
    }
  }, [])
  return bar
}
