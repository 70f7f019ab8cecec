import type { RouteTable } from '../core/pages/navigator'

/** For development: pages that show the chat kit without the app. */
export const plainChatRoutes = {
  '/plainConversations': async () => (await import('./plain/PlainConversationsPage')).PlainConversationsPage,
  '/plainChat': async () => (await import('./plain/PlainChatPage')).PlainChatPage,
  '/plainSearch': async () => (await import('./plain/PlainSearchPage')).PlainSearchPage,
  '/plainGroup': async () => (await import('./plain/PlainGroupPage')).PlainGroupPage,
} satisfies RouteTable
