import type { RouteTable } from '../../core/pages/navigator'

export const fileRoutes: RouteTable = {
  '/contractPreview': async () => (await import('./ContractPreviewPage')).ContractPreviewPage,
}
