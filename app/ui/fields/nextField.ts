/** Selector of the fields that the keyboard writes in. */
export const textFieldSelector = 'input:not([type=checkbox], [type=radio], [type=file]), textarea'

/** Returns the field that the keyboard's "next" key moves to: the next one in the same form, dialog or page. */
export function nextField(field: HTMLElement): HTMLElement | undefined {
  const form = field.closest('form, [role=dialog], main') ?? document.body
  const fields = [...form.querySelectorAll<HTMLInputElement | HTMLTextAreaElement>(textFieldSelector)]
  return fields
    .slice(fields.indexOf(field as HTMLInputElement) + 1)
    .find((candidate) => !candidate.readOnly && !candidate.disabled && candidate.checkVisibility())
}
