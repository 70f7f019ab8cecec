import { observer } from 'mobx-react-lite'
import { now } from '../../../core/helpers/now'
import { ChipButton } from '../../../ui/cards/ChipButton'
import { defaultDateBounds, showDatePicker } from '../../../ui/dates/showDatePicker'
import { showPickerModal } from '../../../ui/sheets/showPickerModal'
import type { BoardFigures } from './AttractInvestmentController'

const months = Array.from({ length: 12 }, (_, index) => ({ categoryName: `${index + 1}月`, month: String(index + 1).padStart(2, '0') }))

/** Chips to choose a year and a month, for figures that depend on them. */
export const PeriodChips = observer(function PeriodChips({ figures }: { figures: BoardFigures<any> }) {
  const { choice, choose } = figures
  const { year, month } = choice
  const chooseYear = async () => {
    const chosen = await showDatePicker({ precision: 'year', start: year, ...defaultDateBounds })
    if (chosen) await choose({ ...choice, year: chosen.slice(0, 4) })
  }
  const chooseMonth = async () => {
    const index = month ? Number(month) - 1 : now().month()
    const chosen = await showPickerModal(months, { title: '选择月份', index })
    if (chosen) await choose({ ...choice, month: chosen.month })
  }
  return (
    <>
      {year !== undefined && <ChipButton name="年份" text={year ? `${year}年` : '选择年份'} onTap={chooseYear} />}
      {month !== undefined && <ChipButton name="月份" text={month ? `${month}月` : '选择月份'} onTap={chooseMonth} />}
    </>
  )
})
