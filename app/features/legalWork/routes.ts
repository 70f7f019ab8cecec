import type { RouteTable } from '../../core/navigator'
import { evidenceRoutes } from './evidence/routes'

export const legalWorkRoutes: RouteTable = {
  ...evidenceRoutes,
  '/comment': async () => (await import('./rating/CommentPage')).CommentPage,
  '/complaint': async () => (await import('./complaint/ComplaintPage')).ComplaintPage,
  '/customerDetails': async () => (await import('./customer/CustomerDetailsPage')).CustomerDetailsPage,
  '/imContractDetail': async () => (await import('./customer/ImContractDetailPage')).ImContractDetailPage,
  '/notepad': async () => (await import('./notepad/NotepadPage')).NotepadPage,
  '/orderDetail': async () => (await import('./orders/OrderDetailPage')).OrderDetailPage,
  '/wordOrderDetail': async () => (await import('./workOrders/WordOrderDetailPage')).WordOrderDetailPage,
  '/wordOrderSearch': async () => (await import('./workOrders/WordOrderSearchPage')).WordOrderSearchPage,
}
