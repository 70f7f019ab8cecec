import { observer } from 'mobx-react-lite'
import { useRoute } from '../../../../core/pages/NavigatorView'
import { navigator } from '../../../../core/pages/navigator'
import type { WeekEntity } from '../../../../records/warZone'
import { choosePeriodDate, type Period } from '../../../../ui/dates/Period'
import { bind } from '../../../../ui/fields/bind'
import { CustomTextField } from '../../../../ui/fields/CustomTextField'
import { showPickerModal } from '../../../../ui/sheets/showPickerModal'
import { chooseDate } from '../../chooseDate'
import { dateText } from '../../dates'
import { ChoiceRow, FilterRow } from './FilterRow'
import styles from './FilterRow.module.css'
import type { WeekFilter } from './WeekReportController'

interface MonthRowProps {
  filter: { month: string }
  onChoose: (month: string) => void
}

export const MonthRow = observer(function MonthRow({ filter, onChoose }: MonthRowProps) {
  const choose = async () => {
    const month = await chooseDate(filter.month, 'month')
    if (month) onChoose(month)
  }
  return <ChoiceRow label="选择年月" value={dateText(filter.month, 'month')} onTap={choose} />
})

/** Rows for the first and the last day. */
export const DaysRows = observer(function DaysRows({ filter }: { filter: { days: Period } }) {
  const buildDayRow = (label: string, end: keyof Period) => {
    const choose = async () => {
      filter.days = (await choosePeriodDate(filter.days, end)) ?? filter.days
    }
    return <ChoiceRow label={label} value={filter.days[end]} onTap={choose} />
  }
  return (
    <>
      {buildDayRow('开始日期', 'from')}
      {buildDayRow('结束日期', 'to')}
    </>
  )
})

interface OptionRowProps<Option> {
  label: string
  title?: string
  /** Returns null if the options fail to load. A toast has then reported the failure. */
  options: () => Option[] | null | Promise<Option[] | null>
  chosen: Option | null
  nameOf: (option: Option) => string | null
  onChoose: (option: Option) => void
}

/** A row that opens a picker with a few options. */
export function OptionRow<Option>({ label, title = '请选择', options, chosen, nameOf, onChoose }: OptionRowProps<Option>) {
  const filterRoute = useRoute()
  const choose = async () => {
    const namedOptions = (await options())?.map((option) => ({ option, categoryName: nameOf(option) }))
    const hasLeft = navigator.routes.at(-1) !== filterRoute
    if (!namedOptions || hasLeft) return
    const pickedOption = await showPickerModal(namedOptions, { title })
    if (pickedOption) onChoose(pickedOption.option)
  }
  return <ChoiceRow label={label} value={(chosen && nameOf(chosen)) ?? ''} onTap={choose} />
}

interface WeekRowProps {
  filter: WeekFilter
  getMonthWeek: () => Promise<WeekEntity[] | null>
}

export const WeekRow = observer(function WeekRow({ filter, getMonthWeek }: WeekRowProps) {
  return (
    <OptionRow
      label="选择周"
      title="请选择类型"
      options={getMonthWeek}
      chosen={filter.week}
      nameOf={({ title }) => title}
      onChoose={(week) => (filter.week = week)}
    />
  )
})

interface KeywordRowProps {
  filter: { keyword: string }
  label?: string
  hintText?: string
}

export const KeywordRow = observer(function KeywordRow({ filter, label = '关键字', hintText = '请输入经销商名称关键字' }: KeywordRowProps) {
  return (
    <FilterRow label={label}>
      <CustomTextField
        filled
        height={40}
        keyboardType="search"
        hintText={hintText}
        className={styles.keyword}
        {...bind(filter, 'keyword')}
      />
    </FilterRow>
  )
})
