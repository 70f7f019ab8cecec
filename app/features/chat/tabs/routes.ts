import type { RouteTable } from '../../../core/pages/navigator'

export const chatTabRoutes = {
  '/allGroupChat': async () => (await import('./groups/AllGroupChatPage')).AllGroupChatPage,
  '/selectChat': async () => (await import('./groups/SelectChatPage')).SelectChatPage,
  '/groupListSearch': async () => (await import('./search/GroupListSearchPage')).GroupListSearchPage,
} satisfies RouteTable
