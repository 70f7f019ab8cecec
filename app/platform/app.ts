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

/** The tallest page seen at each width: the keyboard takes its room from it. */
const tallest = new Map<number, number>()
function measureKeyboard() {
  const { clientWidth, clientHeight } = document.documentElement
  const full = Math.max(clientHeight, tallest.get(clientWidth) ?? 0)
  tallest.set(clientWidth, full)
  keyboard.fire({ visible: full - clientHeight > 100, height: full - clientHeight })
}
measureKeyboard()
window.addEventListener('resize', measureKeyboard)

let backHandlers: (() => boolean)[] = []

/** More than anybody presses the back key without touching the screen in between. */
const guardCount = 12
let address = location.href
let isLeaving = false

/** The number of the guard entry on which the history stands; 0 is the app's own entry. */
const guardNow = () => Number(history.state) || 0

/**
 * Each press of the phone's back key leaves an entry of the browser's history. Guard entries on top of our own catch
 * them; Chromium counts only those that were made after a touch, so each touch renews them.
 */
function guard() {
  for (let number = guardNow() + 1; number <= guardCount; number++) history.pushState(number, '')
}
window.addEventListener('pointerup', guard, { capture: true })
window.addEventListener('popstate', () => {
  if (location.href !== address) {
    address = location.href // typed by hand
    return
  }
  if (!isLeaving && backHandlers.toReversed().some((handler) => handler())) return
  isLeaving = guardNow() > 0
  history.go(isLeaving ? -guardNow() : -1)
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
