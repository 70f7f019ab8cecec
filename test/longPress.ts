/** Puts a finger on an element, and leaves it there. */
export function longPress(element: Element) {
  const { left, top } = element.getBoundingClientRect()
  element.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true, isPrimary: true, clientX: left + 5, clientY: top + 5 }))
}
