import type { RouteTable } from '../../core/navigator'

export const legalToolRoutes: RouteTable = {
  '/aiTools': async () => (await import('./AiToolsPage')).AiToolsPage,
}
