import { typed } from './nextField'

/** The field that is being filled in stays in sight when the keyboard takes its part of the screen, and the next one too. */
function showField() {
  const field = document.activeElement
  if (field?.matches(typed)) field.scrollIntoView({ block: 'nearest' })
}
window.addEventListener('resize', showField)
window.addEventListener('focusin', () => requestAnimationFrame(showField)) // not under the finger that is tapping it
