import { plainChatRoutes } from './chat-kit/routes'
import type { RouteTable } from './core/pages/navigator'
import { chatRoutes } from './features/chat/routes'
import { courseRoutes } from './features/courses/routes'
import { customerRoutes } from './features/customers/routes'
import { feedbackRoutes } from './features/feedback/routes'
import { fileRoutes } from './features/files/routes'
import { leadRoutes } from './features/leads/routes'
import { legalToolRoutes } from './features/legalTools/routes'
import { legalWorkRoutes } from './features/legalWork/routes'
import { loginRoutes } from './features/login/routes'
import { marketRoutes } from './features/market/routes'
import { messageRoutes } from './features/messages/routes'
import { mineRoutes } from './features/mine/routes'
import { resourceRoutes } from './features/resources/routes'
import { sellingRoutes } from './features/selling/routes'
import { shopRoutes } from './features/shop/routes'
import { reportRoutes } from './features/statistics/reports/routes'
import { studioRoutes } from './features/studio/routes'
import { templateRoutes } from './features/templates/routes'
import { timeLineRoutes } from './features/timeLine/routes'
import { walletRoutes } from './features/wallet/routes'
import { webViewRoutes } from './features/webView/routes'
import { widgetRoutes } from './gallery/routes'
import { setFileScreens } from './services/files/loadFileScreens'

export const routes = {
  '/': async () => (await import('./shell/IndexPage')).IndexPage,
  '/advertisement': async () => (await import('./shell/AdvertisementPage')).AdvertisementPage,
  ...chatRoutes,
  ...courseRoutes,
  ...customerRoutes,
  ...leadRoutes,
  ...legalToolRoutes,
  ...legalWorkRoutes,
  ...loginRoutes,
  ...feedbackRoutes,
  ...fileRoutes,
  ...marketRoutes,
  ...messageRoutes,
  ...mineRoutes,
  ...reportRoutes,
  ...resourceRoutes,
  ...sellingRoutes,
  ...shopRoutes,
  ...studioRoutes,
  ...templateRoutes,
  ...timeLineRoutes,
  ...walletRoutes,
  ...webViewRoutes,
  ...(import.meta.env.MODE === 'production' ? {} : { ...widgetRoutes, ...plainChatRoutes }),
} satisfies RouteTable

declare module './core/pages/navigator' {
  interface Pages extends Record<keyof typeof routes, unknown> {}
}

setFileScreens(async () => (await import('./ui/files/fileScreens')).fileScreens)
