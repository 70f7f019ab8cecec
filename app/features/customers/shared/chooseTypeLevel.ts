import { showPickerModal } from '../../../ui/sheets/showPickerModal'
import type { TypeLevel } from './TypeLevel'

/** Opens a picker, unless there is nothing to choose from. */
export async function chooseTypeLevel(choices: readonly TypeLevel[]): Promise<TypeLevel | undefined> {
  return choices.length ? showPickerModal(choices, { label: 'name' }) : undefined
}
