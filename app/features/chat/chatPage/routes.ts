import type { RouteTable } from '../../../core/navigator'

export const chatPageRoutes: RouteTable = {
  '/chat': async () => (await import('./ChatPage')).ChatPage,
}
