import type { RouteTable } from '../core/navigator'

/** For development: the kit on its own. */
export const chatWidgetRoutes: RouteTable = {
  '/plainConversations': async () => (await import('./ChatWidgetsPage')).PlainConversationsPage,
  '/plainChat': async () => (await import('./ChatWidgetsPage')).PlainChatPage,
}
