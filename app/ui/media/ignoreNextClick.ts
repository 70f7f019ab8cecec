/** Ignores the click after a long press, which would hit whatever is then under the finger. */
export function ignoreNextClick() {
  const drop = (event: Event) => event.stopPropagation()
  window.addEventListener('click', drop, { capture: true, once: true })
  const forget = () => setTimeout(() => window.removeEventListener('click', drop, { capture: true }), 50)
  window.addEventListener('pointerup', forget, { once: true })
  window.addEventListener('pointercancel', forget, { once: true })
}
