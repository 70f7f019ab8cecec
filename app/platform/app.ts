import { holdBackKey, onBack } from './backKey'
import { Signal } from './signal'

export type Lifecycle = 'resumed' | 'paused' | 'inactive' | 'detached' | 'hidden'
export type Orientation = 'portraitUp' | 'portraitDown' | 'landscapeLeft' | 'landscapeRight'

export const lifecycle = new Signal<Lifecycle>()
export const online = new Signal<boolean>()
/** The page goes, or may not come back: what was typed a moment ago is kept now. */
export const leaving = new Signal()
const keyboard = new Signal<{ visible: boolean; height: number }>()

document.addEventListener('visibilitychange', () => lifecycle.fire(document.hidden ? 'paused' : 'resumed'))
lifecycle.on((state) => state === 'paused' && leaving.fire())
window.addEventListener('beforeunload', () => leaving.fire())
window.addEventListener('online', () => online.fire(true))
window.addEventListener('offline', () => online.fire(false))

/** What brings the keyboard up. */
export const typing = 'input:not([readonly], [type=checkbox], [type=radio]), textarea:not([readonly]), [contenteditable]'
const isTyping = () => document.activeElement?.matches(typing) ?? false

/**
 * How high the page is at each width without the keyboard, which takes its room from it. Where nobody types, it is another app
 * that shares the screen.
 */
const heights = new Map<number, number>()
function measureKeyboard() {
  const { clientWidth, clientHeight } = document.documentElement
  const full = isTyping() ? Math.max(clientHeight, heights.get(clientWidth) ?? 0) : clientHeight
  heights.set(clientWidth, full)
  keyboard.fire({ visible: full - clientHeight > 100, height: full - clientHeight })
}
measureKeyboard()
window.addEventListener('resize', measureKeyboard)

/** By then a keyboard has gone. */
const settleMs = 800
document.addEventListener('focusout', () => setTimeout(() => isTyping() || measureKeyboard(), settleMs))

/** On a wide browser the app stands in a frame of a phone's shape, which turns in place of the screen. */
const isInFrame = matchMedia('(min-width: 600px) and (min-height: 500px)')

let staysAwake = false
let lock: WakeLockSentinel | undefined
const isHeld = () => lock?.released === false

/** The phone takes the lock back whenever the app leaves the screen. */
async function stayAwake() {
  if (!staysAwake || isHeld()) return
  const given = await navigator.wakeLock?.request('screen').catch(() => undefined)
  if (!staysAwake || isHeld()) await given?.release()
  else lock = given
}
document.addEventListener('visibilitychange', () => document.hidden || void stayAwake())

export const app = {
  onLifecycle: lifecycle.on,
  onLeaving: leaving.on,
  onOnline: online.on,
  onKeyboard: keyboard.on,
  onBack,
  holdBackKey,

  /** Ends the run. Where the browser keeps the window open, the app starts anew. */
  exit(_code: number) {
    window.close()
    location.replace('/')
  },

  /** A browser hides its bars, and lets the app turn the phone, only while a page has the whole screen. */
  async setSystemBars({ top }: { top: boolean; bottom: boolean }) {
    const { documentElement } = document
    if (top) await (document.fullscreenElement === documentElement && document.exitFullscreen().catch(() => {}))
    else if (!isInFrame.matches) await documentElement.requestFullscreen?.({ navigationUI: 'show' }).catch(() => {})
  },

  /** Answers whether the page lies as it should: not every browser turns it. */
  async allowOrientations(...allowed: Orientation[]): Promise<boolean> {
    const kinds = new Set(allowed.map((one) => (one.startsWith('landscape') ? 'landscape' : 'portrait')))
    document.documentElement.toggleAttribute('data-lying', !kinds.has('portrait'))
    const orientation = screen.orientation as ScreenOrientation & { lock(type: string): Promise<void> }
    try {
      await orientation.lock(kinds.size === 1 ? [...kinds][0]! : 'any')
      return true
    } catch {
      return isInFrame.matches
    }
  },

  setStatusBar({ color }: { color: string }) {
    document.querySelector('meta[name=theme-color]')?.setAttribute('content', color)
  },

  wakeLock: {
    async acquire() {
      staysAwake = true
      await stayAwake()
    },
    async release() {
      staysAwake = false
      await lock?.release()
    },
  },
}

/** The design is 375 wide. On a phone that lies on its side, or is unfolded, all would show at twice its size. */
function widthOfPage() {
  if (outerWidth < 500) return 375 // another app may have the rest of the screen
  if (screen.orientation?.type.startsWith('landscape')) return 812
  return Math.min(outerWidth, 599) // from 600 on there is a frame
}

function fitWidth() {
  const viewport = document.querySelector<HTMLMetaElement>('meta[name=viewport]')
  const width = `width=${widthOfPage()}`
  // Set anew, even to the same, it makes the browser lay out the whole page.
  if (viewport && !viewport.content.includes(width)) viewport.content = viewport.content.replace(/width=\d+/, width)
}
fitWidth()
window.addEventListener('resize', fitWidth)
