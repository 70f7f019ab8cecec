import { showPickerModal } from '../../../ui/sheets/showPickerModal'
import type { TypeLevel } from './TypeLevel'

/** Opens a picker. Does nothing if there are no choices, because they could not be loaded. */
export async function chooseTypeLevel(choices: readonly TypeLevel[]): Promise<TypeLevel | undefined> {
  return choices.length ? showPickerModal(choices, { label: 'name' }) : undefined
}
