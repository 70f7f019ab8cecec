/** After a long press the finger is still down: whatever lies under it when it goes up has not been tapped. */
export function dropClick() {
  const drop = (event: Event) => event.stopPropagation()
  window.addEventListener('click', drop, { capture: true, once: true })
  const forget = () => setTimeout(() => window.removeEventListener('click', drop, { capture: true }), 50)
  window.addEventListener('pointerup', forget, { once: true })
  window.addEventListener('pointercancel', forget, { once: true })
}
