import type { RouteTable } from '../../../core/navigator'

export const evidenceRoutes: RouteTable = {
  '/evidenceLibrary': async () => (await import('./EvidenceLibraryPage')).EvidenceLibraryPage,
}
