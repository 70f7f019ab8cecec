import { Signal } from './signal'

export type Lifecycle = 'resumed' | 'paused' | 'inactive' | 'detached' | 'hidden'
export type Orientation = 'portraitUp' | 'portraitDown' | 'landscapeLeft' | 'landscapeRight'

export const lifecycle = new Signal<Lifecycle>()
export const online = new Signal<boolean>()
const keyboard = new Signal<{ visible: boolean; height: number }>()
const turned = new Signal<Orientation>()

document.addEventListener('visibilitychange', () => lifecycle.fire(document.hidden ? 'paused' : 'resumed'))
window.addEventListener('online', () => online.fire(true))
window.addEventListener('offline', () => online.fire(false))

const fullHeight = () => window.innerHeight
window.visualViewport?.addEventListener('resize', () => {
  const height = Math.max(0, Math.round(fullHeight() - visualViewport!.height))
  keyboard.fire({ visible: height > 100, height })
})

let backHandlers: (() => boolean)[] = []

/**
 * The phone's back key leaves an entry of the browser's history. One guard entry lies on top of our own to catch it;
 * Chromium counts it only when it was made after a touch, so each touch renews it.
 */
function guard() {
  if (history.state !== 'guard') history.pushState('guard', '')
}
window.addEventListener('pointerdown', guard, { capture: true })
window.addEventListener('popstate', () => {
  const used = backHandlers.toReversed().some((handler) => handler())
  if (!used) history.back()
})

let lock: WakeLockSentinel | undefined

export const app = {
  onLifecycle: lifecycle.on,
  onOnline: online.on,
  onKeyboard: keyboard.on,
  onOrientation: turned.on,

  /** The newest handler is asked first; one that answers true has used the key. With none, the app closes. */
  onBack(handler: () => boolean) {
    backHandlers = [...backHandlers, handler]
    return () => {
      backHandlers = backHandlers.filter((other) => other !== handler)
    }
  },

  /** Ends the run. Where the browser keeps the window open, the app starts anew. */
  exit(_code: number) {
    window.close()
    location.replace('/')
  },

  async allowOrientations(...allowed: Orientation[]) {
    const kinds = new Set(allowed.map((one) => (one.startsWith('landscape') ? 'landscape' : 'portrait')))
    const orientation = screen.orientation as ScreenOrientation & { lock?(type: string): Promise<void> }
    await orientation.lock?.(kinds.size === 1 ? [...kinds][0]! : 'any').catch(() => {})
  },
  orientation: (): Orientation => (window.innerWidth > window.innerHeight ? 'landscapeLeft' : 'portraitUp'),

  setStatusBar({ color }: { color: string }) {
    document.querySelector('meta[name=theme-color]')?.setAttribute('content', color)
  },

  wakeLock: {
    async acquire() {
      lock = await navigator.wakeLock?.request('screen').catch(() => undefined)
    },
    async release() {
      await lock?.release()
      lock = undefined
    },
  },
}
screen.orientation?.addEventListener('change', () => turned.fire(app.orientation()))
