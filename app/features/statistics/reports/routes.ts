import type { RouteTable } from '../../../core/pages/navigator'

export const reportRoutes = {
  '/agentReportStatistics': async () => (await import('./channel/AgentReportStatisticsPage')).AgentReportStatisticsPage,
  '/agentDetailReportStatistics': async () => (await import('./channel/AgentDetailReportStatisticsPage')).AgentDetailReportStatisticsPage,
  '/directorReportStatistics': async () => (await import('./channel/DirectorReportStatisticsPage')).DirectorReportStatisticsPage,
  '/manageReportStatistics': async () => (await import('./channel/ManageReportStatisticsPage')).ManageReportStatisticsPage,
  '/dayStatistics': async () => (await import('./departments/DayStatisticsPage')).DayStatisticsPage,
  '/weekStatistics': async () => (await import('./departments/WeekStatisticsPage')).WeekStatisticsPage,
  '/monthStatistics': async () => (await import('./departments/MonthStatisticsPage')).MonthStatisticsPage,
  '/operateTotalStatistics': async () => (await import('./operations/OperateTotalStatisticsPage')).OperateTotalStatisticsPage,
  '/operateDetailStatistics': async () => (await import('./operations/OperateDetailStatisticsPage')).OperateDetailStatisticsPage,
  '/dataDiffReportStatistics': async () => (await import('./comparison/DataDiffReportStatisticsPage')).DataDiffReportStatisticsPage,
} satisfies RouteTable
