import type { RouteTable } from '../../core/pages/navigator'

export const legalToolRoutes = {
  '/aiTools': async () => (await import('./AiToolsPage')).AiToolsPage,
} satisfies RouteTable
