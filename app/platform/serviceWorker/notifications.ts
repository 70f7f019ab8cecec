import { isElsewhere } from './elsewhere'
import { leave } from './mailbox'
import { worker } from './scope'

/** What a notification says of itself, and what of it the page is told after a tap. */
export interface NotificationData {
  /** Whose notification it is. */
  owner: string
  payload: string | null
}
export interface NotificationAnswer {
  actionId: string
  payload: string | null
}

/** A tap brings the app to the front, or starts it, and waits for the app to ask what was tapped. */
async function answer({ owner, payload }: NotificationData, actionId: string) {
  await leave(owner, Response.json({ actionId, payload } satisfies NotificationAnswer)).catch(() => {}) // a full phone: the app comes all the same
  const pages = await worker.clients.matchAll({ type: 'window', includeUncontrolled: true })
  const open = pages.find(({ frameType, url }) => frameType === 'top-level' && !isElsewhere(url))
  await (open ? open.focus() : worker.clients.openWindow(worker.registration.scope))
}

worker.addEventListener('notificationclick', (event) => {
  event.notification.close()
  event.waitUntil(answer(event.notification.data, event.action))
})
