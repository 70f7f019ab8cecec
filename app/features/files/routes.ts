import type { RouteTable } from '../../core/navigator'

export const fileRoutes: RouteTable = {
  '/contractPreview': async () => (await import('./ContractPreviewPage')).ContractPreviewPage,
}
