import type { RouteTable } from '../../core/pages/navigator'

export const mineRoutes = {
  '/accountInfo': async () => (await import('./account/AccountInfoPage')).AccountInfoPage,
  '/systemSet': async () => (await import('./settings/SystemSetPage')).SystemSetPage,
  '/wechatNotifySet': async () => (await import('./settings/WechatNotifySetPage')).WechatNotifySetPage,
  '/appShare': async () => (await import('./about/AppSharePage')).AppSharePage,
  '/about': async () => (await import('./about/AboutPage')).AboutPage,
} satisfies RouteTable
