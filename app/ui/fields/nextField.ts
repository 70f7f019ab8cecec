const typed = 'input:not([type=checkbox], [type=radio], [type=file]), textarea'

/** The field that the keyboard's "next" key goes to: the following one of the same form, dialog or page. */
export function nextField(field: HTMLElement): HTMLElement | undefined {
  const form = field.closest('form, [role=dialog], main') ?? document.body
  const fields = [...form.querySelectorAll<HTMLInputElement | HTMLTextAreaElement>(typed)]
  return fields
    .slice(fields.indexOf(field as HTMLInputElement) + 1)
    .find((next) => !next.readOnly && !next.disabled && next.checkVisibility())
}

/** The field that is being filled in stays in sight when the keyboard takes its part of the screen, and the next one too. */
function showField() {
  const field = document.activeElement
  if (field?.matches(typed)) field.scrollIntoView({ block: 'nearest' })
}
window.addEventListener('resize', showField)
window.addEventListener('focusin', () => requestAnimationFrame(showField)) // not under the finger that is tapping it
