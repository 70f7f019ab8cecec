import { monthStart, today } from '../dates'
import type { CardFilter, Chip } from './CardData'
import { dateChip } from './dateChip'
import { optionChip, type StatisticsFilterType } from './optionChip'

export interface TimeChoice {
  filter: TimeFilter
  /** `month` and `year` are kept when the user selects another `filter`, which uses at most one of them. */
  month: string
  year: string
}

interface TimeFilter extends StatisticsFilterType {
  /** Returns the day that stands for the period in the request. */
  day: (choice: TimeChoice) => string
  /** Only for filters where the user also chooses a month or a year. */
  chip?: Chip<TimeChoice>
}

const todayFilter: TimeFilter = { name: '今日', type: 1, day: today }
const timeFilterTypes: TimeFilter[] = [
  todayFilter,
  { name: '本月', type: 2, day: () => monthStart(today()) },
  { name: '指定月', type: 3, day: ({ month }) => monthStart(month), chip: dateChip('月份', 'month', 'month') },
  { name: '指定年', type: 4, day: ({ year }) => monthStart(year), chip: dateChip('年份', 'year', 'year') },
]
const filterChip = optionChip<TimeChoice>('时间', timeFilterTypes, 'filter')

export const timeFilter: CardFilter<TimeChoice> = {
  getInitialChoice: () => ({ filter: todayFilter, month: today(), year: today() }),
  chips: ({ filter: { chip } }) => (chip ? [filterChip, chip] : [filterChip]),
}

export const timeParams = (choice: TimeChoice) => ({ type: choice.filter.type, quertDate: choice.filter.day(choice) })
