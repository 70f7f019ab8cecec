function reaches(next: ServiceWorker, states: ServiceWorkerState[]): Promise<void> {
  return new Promise((resolve) => {
    const look = () => [...states, 'redundant'].includes(next.state) && resolve()
    next.addEventListener('statechange', look)
    look()
  })
}

export const newerBuild = {
  /** Whether the site begins with another file than this window has. The query keeps the phone's own copy out of it. */
  async isThere(): Promise<boolean> {
    const script = document.querySelector<HTMLScriptElement>('script[type=module][src^="/assets/"]')
    const answer = script && (await fetch(`/?now=${Date.now()}`, { cache: 'no-store' }).catch(() => null))
    return Boolean(answer?.ok) && !(await answer!.text()).includes(script!.getAttribute('src')!)
  },

  /** Fetches the newest build, if there is one, and starts the app anew. */
  async open() {
    const registration = await navigator.serviceWorker?.getRegistration()
    await registration?.update().catch(() => {})
    const next = registration?.installing ?? registration?.waiting
    if (next) {
      await reaches(next, ['installed', 'activated'])
      next.postMessage('takeOver')
      await reaches(next, ['activated'])
    }
    location.reload()
  },
}
