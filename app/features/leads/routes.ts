import type { RouteTable } from '../../core/pages/navigator'

export const leadRoutes: RouteTable = {
  '/promotionLeads': async () => (await import('./PromotionLeadsPage')).PromotionLeadsPage,
}
