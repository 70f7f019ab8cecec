import { wait } from '../wait'

function waitForState(newWorker: ServiceWorker, states: ServiceWorkerState[]): Promise<void> {
  return new Promise((resolve) => {
    const check = () => [...states, 'redundant'].includes(newWorker.state) && resolve()
    newWorker.addEventListener('statechange', check)
    check()
  })
}

const waitForLoad = () => document.readyState === 'complete' || new Promise((resolve) => window.addEventListener('load', resolve))
/** In Chromium, `skipWaiting` fails for good if the current worker is busy at that moment. So wait until it is idle. */
const idleMs = 300
const activationTimeoutMs = 5000

async function activate(newWorker: ServiceWorker) {
  await waitForState(newWorker, ['installed', 'activated'])
  await waitForLoad()
  await wait(idleMs)
  newWorker.postMessage('takeOver')
  await Promise.race([waitForState(newWorker, ['activated']), wait(activationTimeoutMs)])
}

/** Reloads the app. Never resolves, so that nothing else runs meanwhile. */
function restart(): Promise<never> {
  location.reload()
  return new Promise(() => {})
}

/** Requested early, because it takes a moment. */
const initialRegistration = navigator.serviceWorker?.getRegistration()

export const newerBuild = {
  /** Whether the server has another build than this window. The query bypasses the cached page. */
  async isAvailable(): Promise<boolean> {
    const importMap = document.querySelector('script[type=importmap]')?.textContent
    if (!importMap) return false
    const response = await fetch(`/?now=${Date.now()}`, { cache: 'no-store' }).catch(() => null)
    return response?.ok === true && !(await response.text()).includes(importMap)
  },

  /** Loads files again if the browser has cached a web page in their place, which servers may send during a deployment. */
  async reloadWrongFiles() {
    const links = [...document.querySelectorAll<HTMLLinkElement>('link[href*="/assets/"]')]
    const reloadIfWrong = async ({ href }: HTMLLinkElement) => {
      const cachedResponse = await fetch(href, { cache: 'force-cache' })
      if (cachedResponse.headers.get('Content-Type')?.includes('html')) await fetch(href, { cache: 'reload' })
    }
    await Promise.allSettled(links.map(reloadIfWrong))
  },

  /** Call it at the start. If another open window has held a newer build back, activates it and restarts the app. */
  async begin() {
    const newWorker = (await initialRegistration)?.waiting
    if (!newWorker) return
    await activate(newWorker)
    if (newWorker.state === 'activated') await restart()
  },

  /** Loads the newest build, if there is one, and restarts the app on the same page. */
  async open(): Promise<never> {
    const registration = await navigator.serviceWorker?.getRegistration()
    await registration?.update().catch(() => {})
    const newWorker = registration?.installing ?? registration?.waiting
    if (newWorker) await activate(newWorker)
    return restart()
  },
}
