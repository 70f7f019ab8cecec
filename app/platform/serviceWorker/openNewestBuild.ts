function reaches(next: ServiceWorker, states: ServiceWorkerState[]): Promise<void> {
  return new Promise((resolve) => {
    const look = () => [...states, 'redundant'].includes(next.state) && resolve()
    next.addEventListener('statechange', look)
    look()
  })
}

/** Fetches the newest build of the app, if there is one, and starts the app anew. */
export async function openNewestBuild() {
  const registration = await navigator.serviceWorker?.getRegistration()
  await registration?.update().catch(() => {})
  const next = registration?.installing ?? registration?.waiting
  if (next) {
    await reaches(next, ['installed', 'activated'])
    next.postMessage('takeOver')
    await reaches(next, ['activated'])
  }
  location.reload()
}
