import type { RouteTable } from './core/navigator'
import { customerRoutes } from './features/customers/routes'
import { feedbackRoutes } from './features/feedback/routes'
import { fileRoutes } from './features/files/routes'
import { legalToolRoutes } from './features/legalTools/routes'
import { loginRoutes } from './features/login/routes'
import { messageRoutes } from './features/messages/routes'
import { mineRoutes } from './features/mine/routes'
import { webViewRoutes } from './features/webView/routes'
import { workbenchRoutes } from './features/workbench/routes'
import { showFilesIn } from './services/files/fileScreens'
import { widgetRoutes } from './ui/widgets/routes'

export const routes: RouteTable = {
  '/': async () => (await import('./shell/IndexPage')).IndexPage,
  '/advertisement': async () => (await import('./shell/AdvertisementPage')).AdvertisementPage,
  ...customerRoutes,
  ...legalToolRoutes,
  ...loginRoutes,
  ...feedbackRoutes,
  ...fileRoutes,
  ...messageRoutes,
  ...mineRoutes,
  ...webViewRoutes,
  ...workbenchRoutes,
  ...(import.meta.env.MODE === 'production' ? {} : widgetRoutes),
}

showFilesIn(async () => (await import('./ui/files/fileScreens')).fileScreens)
