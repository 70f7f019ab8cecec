import { showPickerModal } from '../../../ui/sheets/showPickerModal'
import type { TypeLevel } from './TypeLevel'

/** Lets the user choose. Without choices, because they could not be had, nothing opens. */
export async function chooseTypeLevel(choices: readonly TypeLevel[]): Promise<TypeLevel | undefined> {
  return choices.length ? showPickerModal(choices, { label: 'name' }) : undefined
}
