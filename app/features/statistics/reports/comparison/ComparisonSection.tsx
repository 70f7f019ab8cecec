import dayjs from 'dayjs'
import { observer } from 'mobx-react-lite'
import DownIcon from '~icons/ph/caret-down'
import { now } from '../../../../core/helpers/now'
import type { ChannelDirectCompareList } from '../../../../records/channelReports'
import { TapButton } from '../../../../ui/buttons/TapButton'
import { DataGrid } from '../../../../ui/grid/DataGrid'
import type { GridHeading } from '../../../../ui/grid/GridColumn'
import { Skeleton } from '../../../../ui/lists/Skeleton'
import { TryAgainLine } from '../../../../ui/lists/TryAgainLine'
import { chooseDate } from '../../chooseDate'
import { dateText } from '../../dates'
import { buildGridColumnItem } from '../frame/buildGridColumnItem'
import type { ReportScreen } from '../frame/ReportScreen'
import styles from './ComparisonSection.module.css'
import type { ComparisonKind, PeriodComparison, Periods } from './PeriodComparison'

const titleFormats = { day: 'M月D日', month: 'M月' }

function columnsOf({ unit, suffix }: ComparisonKind, { first, second }: Periods): GridHeading<ChannelDirectCompareList>[] {
  const titleOf = (period: string) => dayjs(period).format(titleFormats[unit])
  return [
    buildGridColumnItem('参数指标', 'type', 70),
    {
      title: `${titleOf(first)} VS ${titleOf(second)}${suffix}`,
      columns: [buildGridColumnItem(titleOf(first), 'firstNum', 75), buildGridColumnItem(titleOf(second), 'secondNum', 75)],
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
  const { kind, source } = comparison
  const { value, loadedChoice, isLoaded, isPending } = source
  return (
    <section className={styles.section} aria-label={kind.label}>
      <div className={styles.choice}>
        <span className={styles.label}>{kind.label}</span>
        <PeriodBox comparison={comparison} which="first" />
        -
        <PeriodBox comparison={comparison} which="second" />
      </div>
      {loadedChoice && (
        <DataGrid
          columns={columnsOf(kind, loadedChoice)}
          rows={value?.list ?? []}
          rowHeight={36}
          scale={screen.scale}
          onTap={screen.toggleFullScreen}
        />
      )}
      {isLoaded && !value?.list?.length && <p className={styles.note}>暂无数据</p>}
      {isPending && <Skeleton rows={2} />}
      <TryAgainLine source={source} />
    </section>
  )
})

const PeriodBox = observer(function PeriodBox({ comparison, which }: { comparison: PeriodComparison; which: keyof Periods }) {
  const { kind, source } = comparison
  const period = source.choice[which]
  const text = dateText(period, kind.unit)
  const choose = async () => {
    const date = await chooseDate(period, kind.unit, now().toDate())
    if (date) void comparison.choose(which, date)
  }
  return (
    <TapButton className={styles.period} aria-label={`${which === 'first' ? '第一个' : '第二个'}时间 ${text}`} onTap={choose}>
      {text}
      <DownIcon />
    </TapButton>
  )
})
