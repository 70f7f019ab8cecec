import type { RouteTable } from '../../../core/pages/navigator'

export const consultationRoutes = {
  '/consultGroupChat': async () => (await import('./ConsultGroupChatPage')).ConsultGroupChatPage,
  '/consultGroupManage': async () => (await import('./members/ConsultGroupManagePage')).ConsultGroupManagePage,
} satisfies RouteTable
