import type { RouteTable } from '../../core/pages/navigator'

export const leadRoutes = {
  '/promotionLeads': async () => (await import('./PromotionLeadsPage')).PromotionLeadsPage,
} satisfies RouteTable
