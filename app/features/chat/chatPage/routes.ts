import type { RouteTable } from '../../../core/pages/navigator'

export const chatPageRoutes: RouteTable = {
  '/chat': async () => (await import('./ChatPage')).ChatPage,
}
