/** Reports an event to the back end as a vendor would, such as a payment. Only the stand-in accepts it. */
export async function notifyBackEnd(event: 'payment' | 'miniProgram', values: object) {
  const body = JSON.stringify(values)
  const headers = { 'Content-Type': 'application/json' }
  await fetch(`/publicApi/simulated/${event}`, { method: 'POST', headers, body, signal: AbortSignal.timeout(3000) }).catch(() => {})
}
