import { BaseController, withoutIndicator } from '../../../../core/BaseController'
import { ReportScreen } from '../frame/ReportScreen'
import { type ComparisonKind, PeriodComparison } from './PeriodComparison'

const kinds: ComparisonKind[] = [
  { label: '渠道(每日)', unit: 'day', path: '/appapi/dataAnalysis/allianceBusiness', suffix: '' },
  { label: '渠道(每月)', unit: 'month', path: '/appapi/dataAnalysis/allianceBusiness', suffix: '进度' },
  { label: '合伙人(每日)', unit: 'day', path: '/appapi/dataAnalysis/directSales', suffix: '' },
  { label: '合伙人(每月)', unit: 'month', path: '/appapi/dataAnalysis/directSales', suffix: '进度' },
  { label: '总计', unit: 'month', path: '/appapi/dataAnalysis/getMonthTotal', suffix: '合计' },
]

export class DataDiffReportStatisticsController extends BaseController {
  readonly screen = new ReportScreen()
  readonly comparisons = kinds.map((kind) => new PeriodComparison(kind, this))

  override onInit() {
    void this.onRefresh()
  }

  override onClose() {
    void this.screen.restorePortrait()
  }

  /** Loads each comparison separately. Resolves to false if one of them fails. */
  onRefresh = async () => {
    const loadResults = await Promise.all(this.comparisons.map(({ source }) => source.load(withoutIndicator)))
    return loadResults.every(Boolean)
  }
}
