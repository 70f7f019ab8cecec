import type { RouteTable } from '../../core/pages/navigator'

export const templateRoutes = {
  '/marketingTemplate': async () => (await import('./MarketingTemplatePage')).MarketingTemplatePage,
  '/templateDetails': async () => (await import('./details/TemplateDetailsPage')).TemplateDetailsPage,
} satisfies RouteTable
