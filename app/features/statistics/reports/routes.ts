import type { RouteTable } from '../../../core/navigator'

export const reportRoutes: RouteTable = {
  '/agentReportStatistics': async () => (await import('./AgentReportStatisticsPage')).AgentReportStatisticsPage,
  '/agentDetailReportStatistics': async () => (await import('./AgentDetailReportStatisticsPage')).AgentDetailReportStatisticsPage,
  '/directorReportStatistics': async () => (await import('./DirectorReportStatisticsPage')).DirectorReportStatisticsPage,
  '/manageReportStatistics': async () => (await import('./ManageReportStatisticsPage')).ManageReportStatisticsPage,
}
