import type { RouteTable } from '../../../core/pages/navigator'

export const chatPageRoutes = {
  '/chat': async () => (await import('./ChatPage')).ChatPage,
} satisfies RouteTable
