import { interceptBackKey, onBack } from './backKey'
import { Signal } from './signal'

export type Lifecycle = 'resumed' | 'paused' | 'inactive' | 'detached' | 'hidden'
export type Orientation = 'portraitUp' | 'portraitDown' | 'landscapeLeft' | 'landscapeRight'

export const lifecycleChanged = new Signal<Lifecycle>()
export const onlineChanged = new Signal<boolean>()
/** Fires when the app goes to the background or closes. Save unsaved input now, because no other event may follow. */
export const appLeft = new Signal()
const keyboard = new Signal<{ visible: boolean; height: number }>()

document.addEventListener('visibilitychange', () => lifecycleChanged.fire(document.hidden ? 'paused' : 'resumed'))
lifecycleChanged.on((state) => state === 'paused' && appLeft.fire())
window.addEventListener('beforeunload', () => appLeft.fire())
window.addEventListener('online', () => onlineChanged.fire(true))
window.addEventListener('offline', () => onlineChanged.fire(false))

/** Selector of the elements that open the on-screen keyboard. */
export const keyboardFieldSelector = 'input:not([readonly], [type=checkbox], [type=radio]), textarea:not([readonly]), [contenteditable]'
const isTyping = () => document.activeElement?.matches(keyboardFieldSelector) ?? false

/**
 * Height of the page without the keyboard, by its width. If the page gets lower while no field has the focus, the reason is
 * another app in split screen, not the keyboard.
 */
const fullHeightByWidth = new Map<number, number>()
function measureKeyboard() {
  const { clientWidth, clientHeight } = document.documentElement
  const fullHeight = isTyping() ? Math.max(clientHeight, fullHeightByWidth.get(clientWidth) ?? 0) : clientHeight
  fullHeightByWidth.set(clientWidth, fullHeight)
  keyboard.fire({ visible: fullHeight - clientHeight > 100, height: fullHeight - clientHeight })
}
measureKeyboard()
window.addEventListener('resize', measureKeyboard)

/** The longest time that the keyboard takes to close. */
const maxKeyboardCloseMs = 800
document.addEventListener('focusout', () => setTimeout(() => isTyping() || measureKeyboard(), maxKeyboardCloseMs))

/** On wide screens the app is drawn in a phone-shaped frame. For landscape pages, this frame turns, not the screen. */
const isInFrame = matchMedia('(min-width: 600px) and (min-height: 500px)')

let isLockWanted = false
let wakeLock: WakeLockSentinel | undefined
const isHeld = () => wakeLock?.released === false

/** Requests the wake lock if it is wanted and not held. Browsers release it whenever the page is hidden. */
async function requestWakeLock() {
  if (!isLockWanted || isHeld()) return
  const newLock = await navigator.wakeLock?.request('screen').catch(() => undefined)
  if (!isLockWanted || isHeld()) await newLock?.release()
  else wakeLock = newLock
}
document.addEventListener('visibilitychange', () => document.hidden || void requestWakeLock())

export const app = {
  onLifecycle: lifecycleChanged.on,
  onLeaving: appLeft.on,
  onOnline: onlineChanged.on,
  onKeyboard: keyboard.on,
  onBack,
  interceptBackKey,

  /** Closes the app. If the browser doesn't allow that, the app restarts. */
  exit(_code: number) {
    window.close()
    location.replace('/')
  },

  /** Uses fullscreen mode, because only there can a page hide the system bars and lock the orientation. */
  async setSystemBars({ top }: { top: boolean; bottom: boolean }) {
    const { documentElement } = document
    if (top) await (document.fullscreenElement === documentElement && document.exitFullscreen().catch(() => {}))
    else if (!isInFrame.matches) await documentElement.requestFullscreen?.({ navigationUI: 'show' }).catch(() => {})
  },

  /** Resolves to whether the app now keeps to these orientations. Not every browser can lock them. */
  async allowOrientations(...orientations: Orientation[]): Promise<boolean> {
    const kinds = new Set(orientations.map((value) => (value.startsWith('landscape') ? 'landscape' : 'portrait')))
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
      isLockWanted = true
      await requestWakeLock()
    },
    async release() {
      isLockWanted = false
      await wakeLock?.release()
    },
  },
}

/**
 * Width of the viewport, which the browser scales to the screen. On unfolded phones and in landscape, the design's 375 px would
 * look twice as large.
 */
function widthOfPage() {
  if (outerWidth < 500) return 375 // a phone in portrait, or split screen in landscape
  if (screen.orientation?.type.startsWith('landscape')) return 812
  return Math.min(outerWidth, 599) // from 600 px on, the app is drawn in a frame
}

function fitWidth() {
  const viewport = document.querySelector<HTMLMetaElement>('meta[name=viewport]')
  const width = `width=${widthOfPage()}`
  // Setting the same content again would still cause a layout of the whole page.
  if (viewport && !viewport.content.includes(width)) viewport.content = viewport.content.replace(/width=\d+/, width)
}
fitWidth()
window.addEventListener('resize', fitWidth)
