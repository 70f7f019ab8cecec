import { configure } from 'mobx'
import { observer } from 'mobx-react-lite'
import { type MouseEvent, useEffect } from 'react'
import styles from './AppRoot.module.css'
import { loading } from './loading'
import { NavigatorView } from './NavigatorView'
import { navigator, type Route } from './navigator'
import { toasts } from './toast'

// Allows changing state without MobX actions.
configure({ enforceActions: 'never' })

/** A tap beside a field closes the keyboard. */
function hideKeyboard(target: EventTarget) {
  const focused = document.activeElement
  if (
    focused instanceof HTMLElement &&
    focused.matches('input, textarea') &&
    !(target as Element).closest('input, textarea, label, button')
  ) {
    focused.blur()
  }
}

const doubleTapMs = 400
/** Like `doubleTapMs`, for dangerous buttons. Users who doubt that their first tap has worked take longer for the second. */
const dangerousDoubleTapMs = 700
/** Dangerous buttons ignore taps this soon after they appear, because nobody can have read them yet. */
const minReadingMs = 300
/** After an ignored tap on a dangerous button, taps in the same place are ignored until the user pauses this long. */
const pauseMs = 500
/** Even without a pause, taps work again once the dangerous button has been visible for this long. */
const maxIgnoringMs = 2000
const samePlacePx = 24

let lastTap: { route?: Route; button?: Element | null; time: number; droppedAt?: number; x: number; y: number } = { time: 0, x: 0, y: 0 }

const isBackArrow = (button?: Element | null) => button?.ariaLabel === '返回'

/**
 * Ignores the second tap of a double tap if the first one has changed what is under the finger. For elements marked
 * `data-dangerous`, the time limits are longer, and taps right after they appear are ignored too.
 */
function dropStrayTap(event: PointerEvent) {
  const { detail, timeStamp: time, clientX: x, clientY: y } = event
  const target = event.target as Element
  const button = target.closest('button')
  const isDangerous = target.closest('[data-dangerous]') !== null
  const route = navigator.routes.at(-1)
  const hasChanged = route !== lastTap.route || lastTap.button?.isConnected === false
  const goesBackTwice = isBackArrow(lastTap.button) && isBackArrow(button)
  // Repeated taps of a finger are recognized by time and place, because `detail` counts only the clicks of a mouse.
  const isByFinger = event.pointerType === 'touch'
  const visibleMs = time - (route?.shownAt ?? 0)
  const isRepeated = time - (lastTap.droppedAt ?? 0) < pauseMs && Math.min(visibleMs, time - lastTap.time) < maxIgnoringMs
  const isSoonAfterLastTap = time - lastTap.time < (isDangerous ? dangerousDoubleTapMs : doubleTapMs) || isRepeated
  const isSecondTap = detail > 1 || (isByFinger && isSoonAfterLastTap && Math.hypot(x - lastTap.x, y - lastTap.y) < samePlacePx)
  const isUnread = isByFinger && isDangerous && visibleMs < minReadingMs
  if ((isSecondTap && hasChanged && !goesBackTwice) || isUnread) {
    event.preventDefault()
    event.stopPropagation()
    if (isDangerous) lastTap = { time: lastTap.time, droppedAt: time, x, y }
  } else lastTap = { route, button, time, x, y }
}

/** Keeps the browser's menu from opening on a long press on a picture. */
function dropPictureMenu(event: MouseEvent) {
  const { pointerType } = event.nativeEvent as PointerEvent
  if (pointerType === 'touch' && (event.target as Element).matches('img')) event.preventDefault()
}

/** All open pages, with the loading indicator and toasts above them. */
export function AppRoot() {
  useEffect(() => {
    // On `window`, because the screens of `platform/screens`, such as the camera, are outside of this element.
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
  if (loading.count === 0 || loading.isReplacedByPlaceholders(navigator.routes.at(-1))) return null
  // The key restarts the indicator's delay for each page.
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
