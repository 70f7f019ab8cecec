import { wait } from '../wait'
import { mailboxChannel, putInMailbox } from './mailbox'
import { worker } from './scope'
import { shareTarget } from './shareTarget'

const replyTimeoutMs = 2000

/** Stores the files until a page takes them. If the storage is full, tells the open app that they are lost. */
async function storeFiles(request: Request) {
  try {
    await putInMailbox(
      'sharedIn',
      new Response(await request.blob(), { headers: { 'Content-Type': request.headers.get('Content-Type')! } }),
    )
  } catch {
    mailboxChannel.postMessage('sharedIn lost')
  }
}

/**
 * Handles the request with which the phone opens the app and passes the files. Status 204 keeps an app that is already open from
 * reloading.
 */
async function receive(request: Request): Promise<Response> {
  const { promise: seenReply, resolve } = Promise.withResolvers<boolean>()
  const listenerController = new AbortController()
  mailboxChannel.addEventListener('message', ({ data }) => data === 'sharedIn seen' && resolve(true), { signal: listenerController.signal })
  await storeFiles(request)
  const openPages = await worker.clients.matchAll({ type: 'window', includeUncontrolled: true })
  const isSeen = openPages.length > 0 && (await Promise.race([seenReply, wait(replyTimeoutMs)]))
  listenerController.abort()
  return isSeen ? new Response(null, { status: 204 }) : Response.redirect(worker.registration.scope, 303)
}

/** Whether another website has sent the request in an iframe. The phone shares files by opening a window. */
const isFromFrame = ({ destination }: Request) => destination.endsWith('frame')

worker.addEventListener('fetch', (event) => {
  const { method, url } = event.request
  const isShared = method === 'POST' && new URL(url).pathname === shareTarget.action
  if (isShared && !isFromFrame(event.request)) event.respondWith(receive(event.request))
})
