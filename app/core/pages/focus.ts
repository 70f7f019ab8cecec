import { useLayoutEffect, useRef } from 'react'

/** Elements whose focus announces the page: its title, the content of a page without a title, or a dialog. */
const landmarkSelector = 'h1[tabindex], main[tabindex], [role=dialog]'

const isUsable = (element: Element | null) => element !== null && !element.matches('body, [inert], [inert] *, :disabled')

/** Makes screen readers announce the current page, unless a usable element has the focus. */
export function announcePage() {
  if (isUsable(document.activeElement)) return
  const elements = [...document.querySelectorAll<HTMLElement>(landmarkSelector)]
  elements.findLast(isUsable)?.focus({ preventScroll: true })
}

/**
 * A button loses the focus when its tap disables or removes it. Returns a function that gives the focus back to the button, or to
 * the next usable one, unless another element has it by then.
 */
export function keepFocus(button: Element): () => void {
  if (document.activeElement !== button) return () => {}
  const isFollowing = (other: Element) => button.compareDocumentPosition(other) & Node.DOCUMENT_POSITION_FOLLOWING
  const candidates = [button as HTMLElement, ...[...document.querySelectorAll('button')].filter(isFollowing)]
  const restoreFocus = () => {
    if (!isUsable(document.activeElement))
      candidates.find((candidate) => candidate.isConnected && isUsable(candidate))?.focus({ preventScroll: true })
    announcePage()
  }
  return () => void requestAnimationFrame(restoreFocus)
}

/** For a toolbar that may disappear while one of its buttons has the focus. The next button after it then gets the focus. */
export function useMoveFocusOnUnmount() {
  const toolbarRef = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    const element = toolbarRef.current!
    return () => {
      const { activeElement } = document
      if (element.contains(activeElement)) keepFocus(activeElement!)()
    }
  }, [])
  return toolbarRef
}
