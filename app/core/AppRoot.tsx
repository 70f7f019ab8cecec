import { configure } from 'mobx'
import { observer } from 'mobx-react-lite'
import styles from './AppRoot.module.css'
import { loading } from './loading'
import { NavigatorView } from './NavigatorView'
import { navigator } from './navigator'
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

/** The open pages, and what lies over all of them. */
export function AppRoot() {
  return (
    <div className={styles.root} onPointerUp={({ target }) => hideKeyboard(target)}>
      <NavigatorView />
      <LoadingIndicator />
      <ToastView />
    </div>
  )
}

const LoadingIndicator = observer(function LoadingIndicator() {
  if (loading.count === 0) return null
  // A new page first gets its own moment to be ready in.
  return (
    <div key={navigator.topPage?.id} className={styles.loading}>
      <div className={styles.indicator} role="status">
        <span className={styles.spinner} />
        {loading.texts.at(-1)}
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
