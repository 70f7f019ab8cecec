import type { RouteTable } from '../core/navigator'

const pages = () => import('./ChatWidgetsPage')

/** For development: the kit on its own. */
export const chatWidgetRoutes: RouteTable = {
  '/plainConversations': async () => (await pages()).PlainConversationsPage,
  '/plainChat': async () => (await pages()).PlainChatPage,
  '/plainSearch': async () => (await pages()).PlainSearchPage,
  '/plainGroup': async () => (await import('./group/PlainGroupPage')).PlainGroupPage,
}
