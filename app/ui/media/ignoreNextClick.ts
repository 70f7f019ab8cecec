/** Ignores the click after a long press, which would hit whatever is then under the finger. */
export function ignoreNextClick() {
  const ignoreClick = (event: Event) => event.stopPropagation()
  window.addEventListener('click', ignoreClick, { capture: true, once: true })
  const stopIgnoringSoon = () => setTimeout(() => window.removeEventListener('click', ignoreClick, { capture: true }), 50)
  window.addEventListener('pointerup', stopIgnoringSoon, { once: true })
  window.addEventListener('pointercancel', stopIgnoringSoon, { once: true })
}
