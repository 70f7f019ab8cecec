import type { RouteTable } from '../../../core/pages/navigator'

export const serviceGroupRoutes = {
  '/groupManage': async () => (await import('./GroupManagePage')).GroupManagePage,
  '/groupNotify': async () => (await import('./GroupNotifyPage')).GroupNotifyPage,
  '/groupRemark': async () => (await import('./GroupRemarkPage')).GroupRemarkPage,
} satisfies RouteTable
