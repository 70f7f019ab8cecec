/**
 * What a vendor reports to the back end behind the app's back, such as a payment. Only the development back end, which
 * serves the app, listens here.
 */
export async function tellBackEnd(event: 'payment' | 'miniProgram', values: object) {
  const body = JSON.stringify(values)
  const headers = { 'Content-Type': 'application/json' }
  await fetch(`/publicApi/simulated/${event}`, { method: 'POST', headers, body, signal: AbortSignal.timeout(3000) }).catch(() => {})
}
