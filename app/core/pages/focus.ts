import { useLayoutEffect, useRef } from 'react'

/** What says where the user is, once it has the focus: a page's title, the content of a page without one, a dialog. */
const told = 'h1[tabindex], main[tabindex], [role=dialog]'

const isInReach = (element: Element | null) => element !== null && !element.matches('body, [inert], [inert] *, :disabled')

/** Has a screen reader say where the user is now, unless something in sight has the focus. */
export function tellPlace() {
  if (isInReach(document.activeElement)) return
  const places = [...document.querySelectorAll<HTMLElement>(told)]
  places.findLast(isInReach)?.focus({ preventScroll: true })
}

/**
 * A button loses the focus when its tap disables or removes it. The answer gives the focus back afterwards: to the button, or to
 * the next one that is there, unless something else has it by then.
 */
export function keepFocus(button: Element): () => void {
  if (document.activeElement !== button) return () => {}
  const isFurtherOn = (other: Element) => button.compareDocumentPosition(other) & Node.DOCUMENT_POSITION_FOLLOWING
  const onwards = [button as HTMLElement, ...[...document.querySelectorAll('button')].filter(isFurtherOn)]
  const giveBack = () => {
    if (!isInReach(document.activeElement)) onwards.find((next) => next.isConnected && isInReach(next))?.focus({ preventScroll: true })
    tellPlace()
  }
  return () => void requestAnimationFrame(giveBack)
}

/** For a bar that can go while one of its buttons has the focus: what follows the bar takes it then. */
export function useFocusPassedOn() {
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
