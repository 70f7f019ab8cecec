import { showPickerModal } from '../../../ui/sheets/showPickerModal'
import type { Chip } from './CardData'

/** An option, with its number on the back end. */
export interface StatisticsFilterType {
  name: string
  type: number
}

/** A chip to choose one of a few options. */
export const optionChip = <Choice extends object>(name: string, options: StatisticsFilterType[], field: keyof Choice): Chip<Choice> => ({
  name,
  text: (choice) => (choice[field] as StatisticsFilterType).name,
  async choose(choice) {
    const option = await showPickerModal(options, { label: 'name', title: '请选择' })
    return option && { ...choice, [field]: option }
  },
})
