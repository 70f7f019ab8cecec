import { bell, leave } from './mailbox'
import { worker } from './scope'
import { shareTarget } from './shareTarget'

/** Whether an open app says in time that it has seen what came. */
async function isSeen(): Promise<boolean> {
  const { promise, resolve } = Promise.withResolvers<boolean>()
  const patience = AbortSignal.timeout(2000)
  patience.addEventListener('abort', () => resolve(false))
  bell.addEventListener('message', ({ data }) => data === 'sharedIn seen' && resolve(true), { signal: patience })
  const open = await worker.clients.matchAll({ type: 'window', includeUncontrolled: true })
  return open.length > 0 && promise
}

/** The phone opens the app's address with what is shared. An open app stays as it is, with all that was typed; else it starts. */
async function receive(request: Request): Promise<Response> {
  const seen = isSeen()
  await leave('sharedIn', new Response(await request.blob(), { headers: { 'Content-Type': request.headers.get('Content-Type')! } }))
  return (await seen) ? new Response(null, { status: 204 }) : Response.redirect(worker.registration.scope, 303)
}

/** The phone opens a window with what it shares. From a frame it is another site's page, perhaps one that the app itself shows. */
const isFromFrame = ({ destination }: Request) => destination.endsWith('frame')

worker.addEventListener('fetch', (event) => {
  const { method, url } = event.request
  const isShared = method === 'POST' && new URL(url).pathname === shareTarget.action
  if (isShared && !isFromFrame(event.request)) event.respondWith(receive(event.request))
})
