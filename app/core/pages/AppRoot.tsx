import { configure } from 'mobx'
import { observer } from 'mobx-react-lite'
import type { MouseEvent } from 'react'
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

const quickMs = 400
/** Who isn't sure that the first one took taps again. What can't be undone, marked as `data-dangerous`, is not for that tap either. */
const unsureMs = 1000
const samePlace = 24
/** Nobody answers a question so soon that has come up by itself: the finger was on its way to what stood there before. */
const blindMs = 300

let tapped: { route?: Route; button?: Element | null; time: number; answeredAt: number; x: number; y: number } = {
  time: 0,
  answeredAt: 0,
  x: 0,
  y: 0,
}

/** The second tap of a double one is not for what the first has brought under the finger, and none is for what was not seen yet. */
function dropStrayTap(event: MouseEvent) {
  const { detail, timeStamp: time, clientX: x, clientY: y, nativeEvent } = event
  const target = event.target as Element
  const route = navigator.routes.at(-1)
  const isUnchanged = route === tapped.route && tapped.button?.isConnected !== false
  // A browser counts the clicks of a mouse, but not the taps of a finger.
  const isByFinger = (nativeEvent as PointerEvent).pointerType === 'touch'
  const isUnsure = target.closest('[data-dangerous]') !== null && time - tapped.answeredAt < unsureMs
  const isAtOnce = (isUnsure || time - tapped.time < quickMs) && Math.hypot(x - tapped.x, y - tapped.y) < samePlace
  const isSecond = detail > 1 || (isByFinger && isAtOnce)
  const isBlind = isByFinger && route?.name === null && Math.abs(time - route.shownAt) < blindMs && route.shownAt - tapped.time > quickMs
  if (!isBlind && (!isSecond || isUnchanged)) {
    tapped = { route, button: target.closest('button'), time, answeredAt: performance.now(), x, y }
    return
  }
  event.preventDefault()
  event.stopPropagation()
}

/** A long press on a picture opens no menu of the browser's. */
function dropPictureMenu(event: MouseEvent) {
  const { pointerType } = event.nativeEvent as PointerEvent
  if (pointerType === 'touch' && (event.target as Element).matches('img')) event.preventDefault()
}

/** The open pages, and what lies over all of them. */
export function AppRoot() {
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only keeps taps from going astray
    <div
      className={styles.root}
      onPointerUp={({ target }) => hideKeyboard(target)}
      onClickCapture={dropStrayTap}
      onContextMenu={dropPictureMenu}
    >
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
