import type { RouteTable } from '../../../core/pages/navigator'

export const consultationRoutes: RouteTable = {
  '/consultGroupChat': async () => (await import('./ConsultGroupChatPage')).ConsultGroupChatPage,
  '/consultGroupManage': async () => (await import('./members/ConsultGroupManagePage')).ConsultGroupManagePage,
}
