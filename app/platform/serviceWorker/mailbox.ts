/**
 * Messages from the service worker are stored in named boxes until a page takes them, because the app may be closed.
 * `mailboxChannel` tells open pages the name of the box, and carries their replies.
 */
export const mailboxChannel = new BroadcastChannel('mailbox')

/** Older messages are dropped. A reaction to an old tap on a notification, for example, would only surprise the user. */
const lifetimeMs = 10 * 60_000

export async function putInMailbox(box: string, message: Response) {
  const messages = await caches.open('mailbox')
  await messages.put(`/mailbox/${box}/${Date.now()}/${Math.random()}`, message)
  mailboxChannel.postMessage(box)
}

/** Removes and returns all messages in a box. Each goes to only one page, even if several pages take them at the same time. */
export async function takeFromMailbox(box: string): Promise<Response[]> {
  if (!('caches' in globalThis)) return [] // an insecure origin has neither caches nor a service worker
  const messages = await caches.open('mailbox')
  const takenMessages: Response[] = []
  for (const request of await messages.keys()) {
    const [, , messageBox, time] = new URL(request.url).pathname.split('/')
    if (messageBox !== box) continue
    const message = await messages.match(request)
    const isMine = await messages.delete(request)
    if (message && isMine && Date.now() - Number(time) < lifetimeMs) takenMessages.push(message)
  }
  return takenMessages
}
