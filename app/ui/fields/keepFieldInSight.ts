import { textFieldSelector } from './nextField'

/** Keeps the focused field visible when the keyboard opens, and when the focus moves to another field. */
function showField() {
  const field = document.activeElement
  if (field?.matches(textFieldSelector)) field.scrollIntoView({ block: 'nearest' })
}
window.addEventListener('resize', showField)
window.addEventListener('focusin', () => requestAnimationFrame(showField)) // deferred, or the tap would miss the moved field
