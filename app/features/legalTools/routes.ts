import type { RouteTable } from '../../core/pages/navigator'

export const legalToolRoutes: RouteTable = {
  '/aiTools': async () => (await import('./AiToolsPage')).AiToolsPage,
}
