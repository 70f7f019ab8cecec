import './notifications'
import './sharedIn'
import { worker } from './scope'

declare const NotificationEvent: new (name: string, values: { notification: Notification }) => Event

// Simulates taps on notifications, because tests can't make real ones.
worker.addEventListener('message', async ({ data }) => {
  const notifications = await worker.registration.getNotifications()
  const notification = notifications.find(({ title }) => title === data)!
  self.dispatchEvent(new NotificationEvent('notificationclick', { notification }))
})
