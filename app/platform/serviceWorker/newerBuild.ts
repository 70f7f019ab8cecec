import { wait } from '../wait'

function untilState(next: ServiceWorker, states: ServiceWorkerState[]): Promise<void> {
  return new Promise((resolve) => {
    const check = () => [...states, 'redundant'].includes(next.state) && resolve()
    next.addEventListener('statechange', check)
    check()
  })
}

const isLoaded = () => document.readyState === 'complete' || new Promise((resolve) => window.addEventListener('load', resolve))
/** In Chromium, `skipWaiting` fails for good if the current worker is busy at that moment. So wait until it is idle. */
const idleMs = 300
const activationTimeoutMs = 5000

async function activate(next: ServiceWorker) {
  await untilState(next, ['installed', 'activated'])
  await isLoaded()
  await wait(idleMs)
  next.postMessage('takeOver')
  await Promise.race([untilState(next, ['activated']), wait(activationTimeoutMs)])
}

/** Reloads the app. Never resolves, so that nothing else runs meanwhile. */
function restart(): Promise<never> {
  location.reload()
  return new Promise(() => {})
}

/** Requested early, because it takes a moment. */
const atStart = navigator.serviceWorker?.getRegistration()

export const newerBuild = {
  /** Whether the server has another build than this window. The query bypasses the cached page. */
  async isThere(): Promise<boolean> {
    const files = document.querySelector('script[type=importmap]')?.textContent
    if (!files) return false
    const site = await fetch(`/?now=${Date.now()}`, { cache: 'no-store' }).catch(() => null)
    return site?.ok === true && !(await site.text()).includes(files)
  },

  /** Loads files again if the browser has cached a web page in their place, which servers may send during a deployment. */
  async mend() {
    const links = [...document.querySelectorAll<HTMLLinkElement>('link[href*="/assets/"]')]
    const mendOne = async ({ href }: HTMLLinkElement) => {
      const kept = await fetch(href, { cache: 'force-cache' })
      if (kept.headers.get('Content-Type')?.includes('html')) await fetch(href, { cache: 'reload' })
    }
    await Promise.allSettled(links.map(mendOne))
  },

  /** Call it at the start. If another open window has held a newer build back, activates it and restarts the app. */
  async begin() {
    const next = (await atStart)?.waiting
    if (!next) return
    await activate(next)
    if (next.state === 'activated') await restart()
  },

  /** Loads the newest build, if there is one, and restarts the app on the same page. */
  async open(): Promise<never> {
    const registration = await navigator.serviceWorker?.getRegistration()
    await registration?.update().catch(() => {})
    const next = registration?.installing ?? registration?.waiting
    if (next) await activate(next)
    return restart()
  },
}
