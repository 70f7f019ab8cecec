import type { PageName } from '../../../core/pages/navigator'
import { decimalText } from '../../../records/mapping'
import { CollectionEntity } from '../../../records/statistics'
import { SaleAllChannelEntity, SaleDirectEntity } from '../../../records/warZone'
import type { Figure } from '../../../ui/cards/Figures'
import type { Period } from '../../../ui/dates/Period'
import type { CardData, ReportLink } from '../cards/CardData'
import { dayFilter, daysFilter, type MetricOfMonth, metricFilter, monthFilter } from '../cards/cardFilters'
import { type WeekOfMonth, weekFilter } from '../cards/weekFilter'
import { monthStart, parseDay } from '../dates'
import { barsOf } from './barsOf'

type Count = number | null | undefined
const saleFigures = (households: Count, years: Count, billAmount: string, saleAmount: string): Figure[] => [
  { label: '户数', value: String(households ?? 0) },
  { label: '年数', value: String(years ?? 0) },
  { label: '提单金额', value: billAmount },
  { label: '销售金额', value: saleAmount },
]

/** Cards for all sellers, or only for those with the tag `tagId`. */
function performanceCards(permission: string, { tagId, isAll }: { tagId: number | null; isAll?: true }) {
  const commonData = {
    permission,
    method: 'post' as const,
    path: '/appapi/channelData/performanceDetail',
    response: SaleAllChannelEntity,
    content: (sales: SaleAllChannelEntity | null) => ({
      figures: saleFigures(sales?.householdsCount, sales?.yearsCount, decimalText(sales?.billAmount ?? 0), String(sales?.sellAmount ?? 0)),
    }),
  }
  const emptyParams = { monthStart: null, weekStart: null, dayStart: '', tagId, weekRank: null, beginTime: null, endTime: null }
  const allArgument = isAll && { isAll }
  return {
    days: {
      ...commonData,
      title: '业绩明细',
      filter: daysFilter,
      params: ({ from, to }: Period) => ({ ...emptyParams, beginTime: from, endTime: to }),
      report: ({ from, to }: Period): ReportLink => ({
        route: '/agentDetailReportStatistics',
        args: { beginTime: parseDay(from), endTime: parseDay(to), ...allArgument },
      }),
    },
    week: {
      ...commonData,
      title: '每周看板',
      filter: weekFilter,
      params: ({ month, week }: WeekOfMonth) =>
        week && { ...emptyParams, monthStart: monthStart(month), weekStart: week.start, weekRank: week.order },
      report: ({ month, week }: WeekOfMonth): ReportLink => ({
        route: '/agentReportStatistics',
        args: { monthDate: parseDay(month), weekDateIndex: week?.order, ...allArgument },
      }),
    },
    month: {
      ...commonData,
      title: '每月看板',
      filter: monthFilter,
      params: ({ month }: { month: string }) => ({ ...emptyParams, monthStart: monthStart(month) }),
      report: ({ month }: { month: string }): ReportLink => ({
        route: '/agentReportStatistics',
        args: { monthDate: parseDay(month), ...allArgument },
      }),
    },
  }
}

export const overallCards = performanceCards('app_getHomeDataGather', { tagId: null, isAll: true })
export const channelCards = performanceCards('app_performanceDetail', { tagId: 2 })

const partnerData = {
  permission: 'app_getHomeDataGather',
  method: 'get' as const,
  path: '/appapi/warzone/getHomeDataGather',
  response: SaleDirectEntity,
  content: (sales: SaleDirectEntity | null) => ({
    figures: saleFigures(
      sales?.sumUserCount,
      sales?.sumYearCount,
      sales ? (sales.sumBillAmount ?? '0') : '0.0',
      sales?.sumSaleAmount ?? '0',
    ),
  }),
}
export const partnerCards = {
  day: {
    ...partnerData,
    title: '业绩每日看板',
    filter: dayFilter,
    params: ({ day }: { day: string }) => ({ monthStart: monthStart(day), weekStart: null, dayStart: day }),
    report: ({ day }: { day: string }): ReportLink => ({ route: '/dayStatistics', args: parseDay(day) }),
  },
  week: {
    ...partnerData,
    title: '合伙人周看板',
    filter: weekFilter,
    params: ({ month, week }: WeekOfMonth) => week && { monthStart: monthStart(month), weekStart: week.start, dayStart: null },
    report: ({ month, week }: WeekOfMonth): ReportLink => ({
      route: '/weekStatistics',
      args: { monthDate: parseDay(month), weekDateIndex: week?.order },
    }),
  },
  month: {
    ...partnerData,
    title: '合伙人月看板',
    filter: monthFilter,
    params: ({ month }: { month: string }) => ({ monthStart: monthStart(month), weekStart: null, dayStart: null }),
    report: ({ month }: { month: string }): ReportLink => ({ route: '/monthStatistics', args: parseDay(month) }),
  },
}

/** A bar chart for one level of the channel's staff: 2 for directors, 3 for managers. */
const channelBars = (
  title: string,
  permission: string,
  channelLevelType: number,
  route: PageName,
): CardData<MetricOfMonth, CollectionEntity> => ({
  title,
  permission,
  filter: metricFilter,
  method: 'post',
  path: '/appapi/channelData/barStatistics',
  params: ({ month, metric }) => ({ monthStart: monthStart(month), channelTargetType: metric.type, channelLevelType }),
  response: CollectionEntity,
  content: barsOf,
  report: ({ month }) => ({ route, args: parseDay(month) }),
})
export const regionCard = channelBars('大区总数据', 'app_barStatistics', 2, '/directorReportStatistics')
export const managerCard = channelBars('渠道经理数据', 'app_loadUiData', 3, '/manageReportStatistics')
