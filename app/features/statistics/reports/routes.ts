import type { RouteTable } from '../../../core/navigator'

export const reportRoutes: RouteTable = {
  '/agentReportStatistics': async () => (await import('./AgentReportStatisticsPage')).AgentReportStatisticsPage,
  '/agentDetailReportStatistics': async () => (await import('./AgentDetailReportStatisticsPage')).AgentDetailReportStatisticsPage,
  '/directorReportStatistics': async () => (await import('./DirectorReportStatisticsPage')).DirectorReportStatisticsPage,
  '/manageReportStatistics': async () => (await import('./ManageReportStatisticsPage')).ManageReportStatisticsPage,
  '/dayStatistics': async () => (await import('./DayStatisticsPage')).DayStatisticsPage,
  '/weekStatistics': async () => (await import('./WeekStatisticsPage')).WeekStatisticsPage,
  '/monthStatistics': async () => (await import('./MonthStatisticsPage')).MonthStatisticsPage,
  '/operateTotalStatistics': async () => (await import('./OperateTotalStatisticsPage')).OperateTotalStatisticsPage,
  '/operateDetailStatistics': async () => (await import('./OperateDetailStatisticsPage')).OperateDetailStatisticsPage,
  '/dataDiffReportStatistics': async () => (await import('./DataDiffReportStatisticsPage')).DataDiffReportStatisticsPage,
}
