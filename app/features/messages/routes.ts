import type { RouteTable } from '../../core/pages/navigator'

export const messageRoutes = {
  '/pending': async () => (await import('./pending/PendingPage')).PendingPage,
  '/announcement': async () => (await import('./announcements/AnnouncementPage')).AnnouncementPage,
  '/announcementDetail': async () => (await import('./announcements/AnnouncementDetailPage')).AnnouncementDetailPage,
  '/systemMessage': async () => (await import('./system/SystemMessagePage')).SystemMessagePage,
  '/systemMessageSet': async () => (await import('./settings/SystemMessageSetPage')).SystemMessageSetPage,
  '/systemMessageSetDetail': async () => (await import('./settings/SystemMessageSetDetailPage')).SystemMessageSetDetailPage,
  '/systemNotify': async () => (await import('./SystemNotifyPage')).SystemNotifyPage,
} satisfies RouteTable
