import { configure } from 'mobx'
import { observer } from 'mobx-react-lite'
import { type MouseEvent, useEffect } from 'react'
import styles from './AppRoot.module.css'
import { loading } from './loading'
import { NavigatorView } from './NavigatorView'
import { navigator, type Route } from './navigator'
import { toasts } from './toast'

// State may be changed wherever it is at hand; what is observed follows.
configure({ enforceActions: 'never' })

/** A tap beside a field closes the keyboard. */
function hideKeyboard(tapped: EventTarget) {
  const focused = document.activeElement
  if (
    focused instanceof HTMLElement &&
    focused.matches('input, textarea') &&
    !(tapped as Element).closest('input, textarea, label, button')
  ) {
    focused.blur()
  }
}

const doubleTapMs = 400
/** Whoever isn't sure that the first tap has counted takes longer for the second. */
const unsureMs = 700
/** So soon after a question has come up, nobody can have read it. */
const blindMs = 300
/** Whoever taps on without such a pause has not read it either. */
const pauseMs = 500
const samePlace = 24

let tapped: { route?: Route; button?: Element | null; time: number; droppedAt?: number; x: number; y: number } = { time: 0, x: 0, y: 0 }

const isArrow = (button?: Element | null) => button?.ariaLabel === '返回'

/**
 * Drops the second tap of a double tap where the first one has changed what lies under the finger. Around what can't be undone,
 * marked as `data-dangerous`, a tap counts as the second one for longer, and none counts that comes too soon to be meant.
 */
function dropStrayTap(event: PointerEvent) {
  const { detail, timeStamp: time, clientX: x, clientY: y } = event
  const target = event.target as Element
  const button = target.closest('button')
  const isDangerous = target.closest('[data-dangerous]') !== null
  const route = navigator.routes.at(-1)
  const hasChanged = route !== tapped.route || tapped.button?.isConnected === false
  const goesBackTwice = isArrow(tapped.button) && isArrow(button)
  // A browser counts the clicks of a mouse, but not the taps of a finger.
  const isByFinger = event.pointerType === 'touch'
  const isSoon = time - tapped.time < (isDangerous ? unsureMs : doubleTapMs) || time - (tapped.droppedAt ?? 0) < pauseMs
  const isSecond = detail > 1 || (isByFinger && isSoon && Math.hypot(x - tapped.x, y - tapped.y) < samePlace)
  const isBlind = isByFinger && isDangerous && time - route!.shownAt < blindMs
  if ((isSecond && hasChanged && !goesBackTwice) || isBlind) {
    event.preventDefault()
    event.stopPropagation()
    if (isDangerous) tapped = { time: tapped.time, droppedAt: time, x, y }
  } else tapped = { route, button, time, x, y }
}

/** A long press on a picture opens no menu of the browser's. */
function dropPictureMenu(event: MouseEvent) {
  const { pointerType } = event.nativeEvent as PointerEvent
  if (pointerType === 'touch' && (event.target as Element).matches('img')) event.preventDefault()
}

/** The open pages, and what lies over all of them. */
export function AppRoot() {
  useEffect(() => {
    // Also in the phone's own screens, which lie outside of this element.
    window.addEventListener('click', dropStrayTap, { capture: true })
    return () => window.removeEventListener('click', dropStrayTap, { capture: true })
  }, [])
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it is no control itself
    <div className={styles.root} onPointerUp={({ target }) => hideKeyboard(target)} onContextMenu={dropPictureMenu}>
      <NavigatorView />
      <LoadingIndicator />
      <ToastView />
    </div>
  )
}

const LoadingIndicator = observer(function LoadingIndicator() {
  if (loading.count === 0 || loading.isSaidByRowsOn(navigator.routes.at(-1))) return null
  // A new page first gets its own moment to be ready in.
  return (
    <div key={navigator.topPage?.id} className={styles.loading}>
      <div className={styles.indicator} role="status">
        <span className={styles.spinner} />
        {loading.percent === null ? loading.texts.at(-1) : `上传中 ${loading.percent}%`}
      </div>
    </div>
  )
})

const ToastView = observer(function ToastView() {
  const [toast] = toasts.queue
  if (!toast) return null
  return (
    <div key={toast.id} className={styles.toast} role="alert" style={{ animationDuration: `${toast.seconds + 0.35}s` }}>
      {toast.text}
    </div>
  )
})
