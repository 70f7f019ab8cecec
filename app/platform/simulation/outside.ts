import { lifecycle } from '../app'

/** The app as it is while the user is in another one: in the background, until they come back. */
export async function outside<Answer>(visit: () => Promise<Answer>): Promise<Answer> {
  lifecycle.fire('paused')
  try {
    return await visit()
  } finally {
    lifecycle.fire('resumed')
  }
}

/**
 * What a vendor reports to the back end behind the app's back, such as a payment. Only the development back end, which
 * serves the app, listens here.
 */
export async function tellBackEnd(event: 'payment' | 'miniProgram', values: object) {
  const body = JSON.stringify(values)
  const headers = { 'Content-Type': 'application/json' }
  await fetch(`/publicApi/simulated/${event}`, { method: 'POST', headers, body, signal: AbortSignal.timeout(3000) }).catch(() => {})
}
