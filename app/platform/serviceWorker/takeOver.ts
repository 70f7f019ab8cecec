import { isOfFormerBuild } from './elsewhere'
import { worker } from './scope'

// A newer build waits for the next start, unless the user has asked for it.
worker.addEventListener('message', ({ data }) => {
  if (data === 'takeOver') void worker.skipWaiting()
})

/** A window left open by a build that never asks would keep this one away until somebody closes it. */
async function takeOverFromFormerBuild() {
  const pages = await worker.clients.matchAll({ type: 'window', includeUncontrolled: true })
  if (pages.some(({ url }) => isOfFormerBuild(url))) await worker.skipWaiting()
}
worker.addEventListener('install', (event) => event.waitUntil(takeOverFromFormerBuild()))
