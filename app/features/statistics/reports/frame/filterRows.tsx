import { observer } from 'mobx-react-lite'
import { useRoute } from '../../../../core/NavigatorView'
import { navigator } from '../../../../core/navigator'
import type { WeekEntity } from '../../../../records/warZone'
import { showDatePicker } from '../../../../ui/dates/showDatePicker'
import { bind } from '../../../../ui/fields/bind'
import { CustomTextField } from '../../../../ui/fields/CustomTextField'
import { showPickerModal } from '../../../../ui/sheets/showPickerModal'
import { bounds, dateOf } from '../../dates'
import { ChoiceRow, FilterRow } from './FilterRow'
import styles from './FilterRow.module.css'
import type { WeekFilter } from './WeekReportController'

interface MonthRowProps {
  filter: { month: string }
  onChoose: (month: string) => void
}

export const MonthRow = observer(function MonthRow({ filter, onChoose }: MonthRowProps) {
  const choose = async () => {
    const month = await showDatePicker({ precision: 'month', start: dateOf(filter.month), ...bounds })
    if (month) onChoose(month)
  }
  return <ChoiceRow label="选择年月" value={filter.month.slice(0, 7)} onTap={choose} />
})

interface DayRowProps {
  label: string
  /** Reads the day, as 2024-05-07, where it is shown. */
  day: () => string
  onChoose: (day: string) => void
}

export const DayRow = observer(function DayRow({ label, day, onChoose }: DayRowProps) {
  const choose = async () => {
    const chosen = await showDatePicker({ start: dateOf(day()), ...bounds })
    if (chosen) onChoose(chosen)
  }
  return <ChoiceRow label={label} value={day()} onTap={choose} />
})

interface OptionRowProps<Option> {
  label: string
  title?: string
  /** null when they fail to come, which the user has been told. */
  options: () => Option[] | null | Promise<Option[] | null>
  chosen: () => Option | null
  nameOf: (option: Option) => string | null
  onChoose: (option: Option) => void
}

/** One of a few options, which a wheel offers. */
export const OptionRow = observer(function OptionRow<Option>(props: OptionRowProps<Option>) {
  const { label, title = '请选择', options, chosen, nameOf, onChoose } = props
  const sheet = useRoute()
  const choose = async () => {
    const named = (await options())?.map((option) => ({ option, categoryName: nameOf(option) }))
    const hasLeft = navigator.routes.at(-1) !== sheet
    if (!named || hasLeft) return
    const picked = await showPickerModal(named, { title })
    if (picked) onChoose(picked.option)
  }
  const option = chosen()
  return <ChoiceRow label={label} value={(option && nameOf(option)) ?? ''} onTap={choose} />
})

interface WeekRowProps {
  filter: WeekFilter
  getMonthWeek: () => Promise<WeekEntity[] | null>
}

export const WeekRow = ({ filter, getMonthWeek }: WeekRowProps) => (
  <OptionRow
    label="选择周"
    title="请选择类型"
    options={getMonthWeek}
    chosen={() => filter.week}
    nameOf={({ title }) => title}
    onChoose={(week) => {
      filter.week = week
    }}
  />
)

export interface PickerStatus {
  label: string
  status: number
}

const normal = { label: '正常', status: 1 }
export const dealerStatuses: PickerStatus[] = [normal, { label: '解约', status: 0 }]
export const staffStatuses: PickerStatus[] = [normal, { label: '无效', status: 0 }]

interface StatusRowProps {
  filter: { status: PickerStatus | null }
  options: PickerStatus[]
}

export const StatusRow = ({ filter, options }: StatusRowProps) => (
  <OptionRow
    label="选择状态"
    options={() => options}
    chosen={() => filter.status}
    nameOf={({ label }) => label}
    onChoose={(status) => {
      filter.status = status
    }}
  />
)

interface KeywordRowProps {
  filter: { keyword: string }
  label?: string
  hintText?: string
}

export const KeywordRow = observer(function KeywordRow({ filter, label = '关键字', hintText = '请输入经销商名称关键字' }: KeywordRowProps) {
  return (
    <FilterRow label={label}>
      <CustomTextField filled height={40} keyboardType="text" hintText={hintText} className={styles.keyword} {...bind(filter, 'keyword')} />
    </FilterRow>
  )
})
