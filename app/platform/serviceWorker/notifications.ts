import { putInMailbox } from './mailbox'
import { isReplacedWindow } from './replacedWindow'
import { worker } from './scope'

/** The data that is stored with a notification. After a tap, the page gets a `TappedAction`. */
export interface NotificationData {
  /** The name of the `NotificationTray` that shows it. */
  owner: string
  payload: string | null
}
export interface TappedAction {
  actionId: string
  payload: string | null
}

/** Stores the tap for the page, and brings the app to the front, or starts it. If the storage is full, only the tap is lost. */
async function handleTap({ owner, payload }: NotificationData, actionId: string) {
  await putInMailbox(owner, Response.json({ actionId, payload } satisfies TappedAction)).catch(() => {})
  const pages = await worker.clients.matchAll({ type: 'window', includeUncontrolled: true })
  const openPage = pages.find(({ frameType, url }) => frameType === 'top-level' && !isReplacedWindow(url))
  await (openPage ? openPage.focus() : worker.clients.openWindow(worker.registration.scope))
}

worker.addEventListener('notificationclick', (event) => {
  event.notification.close()
  event.waitUntil(handleTap(event.notification.data, event.action))
})
