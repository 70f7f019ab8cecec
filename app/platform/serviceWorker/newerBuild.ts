import { wait } from '../wait'

function reaches(next: ServiceWorker, states: ServiceWorkerState[]): Promise<void> {
  return new Promise((resolve) => {
    const look = () => [...states, 'redundant'].includes(next.state) && resolve()
    next.addEventListener('statechange', look)
    look()
  })
}

const isLoaded = () => document.readyState === 'complete' || new Promise((resolve) => window.addEventListener('load', resolve))
/** Chromium lets the present worker go only if it has nothing to do when the next one asks: it does not look again. */
const restMs = 300
const patienceMs = 5000

async function takesOver(next: ServiceWorker) {
  await reaches(next, ['installed', 'activated'])
  await isLoaded()
  await wait(restMs)
  next.postMessage('takeOver')
  await Promise.race([reaches(next, ['activated']), wait(patienceMs)])
}

/** Nothing goes on here meanwhile. */
function startAnew(): Promise<never> {
  location.reload()
  return new Promise(() => {})
}

/** The phone takes a moment to answer; a start goes on meanwhile. */
const atStart = navigator.serviceWorker?.getRegistration()

export const newerBuild = {
  /** Whether the site's page leads to other files than this window's. The query keeps the phone's own copy out of it. */
  async isThere(): Promise<boolean> {
    const files = document.querySelector('script[type=importmap]')?.textContent
    if (!files) return false
    const site = await fetch(`/?now=${Date.now()}`, { cache: 'no-store' }).catch(() => null)
    return site?.ok === true && !(await site.text()).includes(files)
  },

  /** Fetches anew what a server has answered with a page, while a build was being put up: the browser may have kept that for ever. */
  async mend() {
    const links = [...document.querySelectorAll<HTMLLinkElement>('link[href*="/assets/"]')]
    const mendOne = async ({ href }: HTMLLinkElement) => {
      const kept = await fetch(href, { cache: 'force-cache' })
      if (kept.headers.get('Content-Type')?.includes('html')) await fetch(href, { cache: 'reload' })
    }
    await Promise.allSettled(links.map(mendOne))
  },

  /** At a start: a build that a window left open has kept away takes over, and the app starts with it. */
  async begin() {
    const next = (await atStart)?.waiting
    if (!next) return
    await takesOver(next)
    if (next.state === 'activated') await startAnew()
  },

  /** Fetches the newest build, if there is one, and starts the app anew, where the user is. */
  async open(): Promise<never> {
    const registration = await navigator.serviceWorker?.getRegistration()
    await registration?.update().catch(() => {})
    const next = registration?.installing ?? registration?.waiting
    if (next) await takesOver(next)
    return startAnew()
  },
}
