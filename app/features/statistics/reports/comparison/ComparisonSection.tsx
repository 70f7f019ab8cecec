import dayjs from 'dayjs'
import { observer } from 'mobx-react-lite'
import DownIcon from '~icons/ph/caret-down'
import type { ChannelDirectCompareList } from '../../../../records/channelReports'
import { TapButton } from '../../../../ui/buttons/TapButton'
import { showDatePicker } from '../../../../ui/dates/showDatePicker'
import { DataGrid } from '../../../../ui/grid/DataGrid'
import type { GridHeading } from '../../../../ui/grid/GridColumn'
import { Waiting } from '../../../../ui/lists/Waiting'
import { bounds, dateOf } from '../../dates'
import { buildGridColumnItem } from '../frame/buildGridColumnItem'
import type { ReportScreen } from '../frame/ReportScreen'
import styles from './ComparisonSection.module.css'
import type { ComparisonKind, PeriodComparison, Periods } from './PeriodComparison'

const labelFormats = { day: 'M月D日', month: 'M月' }
const shownLength = { day: 10, month: 7 }

function columnsOf({ unit, suffix }: ComparisonKind, { first, second }: Periods): GridHeading<ChannelDirectCompareList>[] {
  const [one, other] = [first, second].map((date) => dayjs(date).format(labelFormats[unit])) as [string, string]
  return [
    buildGridColumnItem('参数指标', 'type', 70),
    {
      title: `${one} VS ${other}${suffix}`,
      columns: [buildGridColumnItem(one, 'firstNum', 75), buildGridColumnItem(other, 'secondNum', 75)],
    },
    buildGridColumnItem('差额', 'difference', 75),
    buildGridColumnItem('环比增长率', 'ratio', 75),
  ]
}

interface ComparisonSectionProps {
  comparison: PeriodComparison
  screen: ReportScreen
}

export const ComparisonSection = observer(function ComparisonSection({ comparison, screen }: ComparisonSectionProps) {
  const { kind, shown, hasFailed, load } = comparison
  return (
    <section className={styles.section} aria-label={kind.label}>
      <div className={styles.choice}>
        <span className={styles.label}>{kind.label}</span>
        <PeriodBox comparison={comparison} which="first" />
        -
        <PeriodBox comparison={comparison} which="second" />
      </div>
      {shown && (
        <DataGrid
          columns={columnsOf(kind, shown.periods)}
          rows={shown.answer.list ?? []}
          rowHeight={36}
          scale={screen.scale}
          onTap={screen.toggle}
        />
      )}
      {shown && !shown.answer.list?.length && <p className={styles.note}>暂无数据</p>}
      {!shown && !hasFailed && <Waiting />}
      {hasFailed && (
        <TapButton className={styles.note} onTap={() => load()}>
          获取失败，点击重试
        </TapButton>
      )}
    </section>
  )
})

const PeriodBox = observer(function PeriodBox({ comparison, which }: { comparison: PeriodComparison; which: keyof Periods }) {
  const { kind, periods } = comparison
  const text = periods[which].slice(0, shownLength[kind.unit])
  const choose = async () => {
    const start = dateOf(periods[which])
    const date = await showDatePicker({ precision: kind.unit, start, min: bounds.min, max: new Date() })
    if (date) await comparison.choose(which, date)
  }
  return (
    <TapButton className={styles.period} aria-label={`${which === 'first' ? '第一个' : '第二个'}时间 ${text}`} onTap={choose}>
      {text}
      <DownIcon />
    </TapButton>
  )
})
