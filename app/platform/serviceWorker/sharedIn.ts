import { wait } from '../wait'
import { bell, leave } from './mailbox'
import { worker } from './scope'
import { shareTarget } from './shareTarget'

const patienceMs = 2000

/** Keeps what has come until a page takes it. On a full phone the open app is told that it is lost. */
async function keep(request: Request) {
  try {
    await leave('sharedIn', new Response(await request.blob(), { headers: { 'Content-Type': request.headers.get('Content-Type')! } }))
  } catch {
    bell.postMessage('sharedIn lost')
  }
}

/** The phone opens the app's address with what is shared. An open app stays as it is, with all that was typed; else it starts. */
async function receive(request: Request): Promise<Response> {
  const { promise: seen, resolve } = Promise.withResolvers<boolean>()
  const answered = new AbortController()
  bell.addEventListener('message', ({ data }) => data === 'sharedIn seen' && resolve(true), { signal: answered.signal })
  await keep(request)
  const open = await worker.clients.matchAll({ type: 'window', includeUncontrolled: true })
  const isSeen = open.length > 0 && (await Promise.race([seen, wait(patienceMs)]))
  answered.abort()
  return isSeen ? new Response(null, { status: 204 }) : Response.redirect(worker.registration.scope, 303)
}

/** The phone opens a window with what it shares. From a frame it is another site's page, perhaps one that the app itself shows. */
const isFromFrame = ({ destination }: Request) => destination.endsWith('frame')

worker.addEventListener('fetch', (event) => {
  const { method, url } = event.request
  const isShared = method === 'POST' && new URL(url).pathname === shareTarget.action
  if (isShared && !isFromFrame(event.request)) event.respondWith(receive(event.request))
})
