import type { ReactNode } from 'react'
import { createRoot } from 'react-dom/client'
import BackIcon from '~icons/ph/caret-left'
import { app } from '../app'
import { shownScreens } from './closeScreens'
import styles from './screen.module.css'

interface ScreenOptions {
  className?: string
  /** Shows the app's toasts and bars above the screen, where they can be tapped. */
  isNonModal?: boolean
  /** If given, the back key closes the screen only when this returns true. */
  mayLeave?: () => boolean
}

/**
 * Shows a screen above the app. `view` gets a function that closes the screen with a result. The back key closes it with
 * `cancelled`. `name` is its label for screen readers.
 */
export function showScreen<T>(
  name: string,
  cancelled: T,
  view: (close: (value: T) => void) => ReactNode,
  { className = '', isNonModal = false, mayLeave }: ScreenOptions = {},
): Promise<T> {
  const dialog = document.body.appendChild(document.createElement('dialog'))
  dialog.ariaLabel = name
  dialog.className = `${styles.screen} ${className}`
  // With 'closerequest', the browser closes the dialog at the second press of the back key, whatever `mayLeave` returns.
  dialog.setAttribute('closedby', mayLeave ? 'none' : 'closerequest')
  const root = createRoot(dialog)
  return new Promise((resolve) => {
    const close = (value: T) => {
      removeBackHandler()
      shownScreens.delete(cancel)
      dialog.close() // restores the focus
      root.unmount()
      dialog.remove()
      resolve(value)
    }
    const cancel = () => close(cancelled)
    const leave = () => {
      if (mayLeave?.() ?? true) cancel()
      return true
    }
    const removeBackHandler = app.onBack(leave)
    shownScreens.add(cancel)
    dialog.addEventListener('cancel', (event) => {
      event.preventDefault()
      leave()
    })
    root.render(view(close))
    if (isNonModal) dialog.show()
    else dialog.showModal()
  })
}

interface BarProps {
  title: string
  onBack(): void
  look?: string
  /** Buttons at the right end of the bar. */
  children?: ReactNode
}

export function ScreenTitleBar({ title, onBack, look = '', children }: BarProps) {
  return (
    <header className={`${styles.bar} ${look}`}>
      <button type="button" className={styles.barButton} aria-label="返回" onClick={onBack}>
        <BackIcon />
      </button>
      <h1>{title}</h1>
      {children ?? <span className={styles.barButton} />}
    </header>
  )
}

/** Shows a text until the work is done, if that takes longer than a moment. */
export async function showTextWhileWaiting<T>(text: string, work: Promise<T>): Promise<T> {
  let closeScreen = () => {}
  const timer = setTimeout(() => {
    void showScreen<void>(
      text,
      undefined,
      (close) => {
        closeScreen = close
        return <p role="status">{text}</p>
      },
      { className: styles.wait },
    )
  }, 300)
  try {
    return await work
  } finally {
    clearTimeout(timer)
    closeScreen()
  }
}
