import type { RouteTable } from '../../core/pages/navigator'

export const legalWorkRoutes = {
  '/comment': async () => (await import('./rating/CommentPage')).CommentPage,
  '/complaint': async () => (await import('./complaint/ComplaintPage')).ComplaintPage,
  '/customerDetails': async () => (await import('./customer/CustomerDetailsPage')).CustomerDetailsPage,
  '/evidenceLibrary': async () => (await import('./evidence/EvidenceLibraryPage')).EvidenceLibraryPage,
  '/imContractDetail': async () => (await import('./customer/ImContractDetailPage')).ImContractDetailPage,
  '/notepad': async () => (await import('./notepad/NotepadPage')).NotepadPage,
  '/orderDetail': async () => (await import('./orders/OrderDetailPage')).OrderDetailPage,
  '/wordOrderDetail': async () => (await import('./workOrders/WordOrderDetailPage')).WordOrderDetailPage,
  '/wordOrderSearch': async () => (await import('./workOrders/WordOrderSearchPage')).WordOrderSearchPage,
} satisfies RouteTable
