import { useController } from '../../../../core/pages/NavigatorView'
import { PullRefreshWidget } from '../../../../ui/lists/PullRefreshWidget'
import { ReportFrame } from '../frame/ReportFrame'
import { ComparisonSection } from './ComparisonSection'
import { DataDiffReportStatisticsController } from './DataDiffReportStatisticsController'

/** Compares the figures of two days or two months. */
export function DataDiffReportStatisticsPage() {
  const { screen, comparisons, onRefresh } = useController(DataDiffReportStatisticsController)
  return (
    <ReportFrame title="数据统计" screen={screen} hasTable>
      <PullRefreshWidget onRefresh={onRefresh}>
        {comparisons.map((comparison) => (
          <ComparisonSection key={comparison.kind.label} comparison={comparison} screen={screen} />
        ))}
      </PullRefreshWidget>
    </ReportFrame>
  )
}
