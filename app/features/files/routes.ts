import type { RouteTable } from '../../core/pages/navigator'

export const fileRoutes = {
  '/contractPreview': async () => (await import('./ContractPreviewPage')).ContractPreviewPage,
} satisfies RouteTable
