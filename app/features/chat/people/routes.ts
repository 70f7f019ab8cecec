import type { RouteTable } from '../../../core/pages/navigator'

export const peopleRoutes = {
  '/selectPerson': async () => (await import('./select/SelectPersonPage')).SelectPersonPage,
  '/addChat': async () => (await import('./addChat/AddChatPage')).AddChatPage,
  '/imUserDetail': async () => (await import('./detail/ImUserDetailPage')).ImUserDetailPage,
} satisfies RouteTable
