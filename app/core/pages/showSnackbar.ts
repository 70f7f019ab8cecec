import { when } from 'mobx'
import type { ReactNode } from 'react'
import { navigator } from './navigator'

/** Shows a temporary message at the bottom of the page. It closes after `shownMs`, or when a dialog or sheet opens. */
export function showSnackbar(render: (close: () => void) => ReactNode, shownMs: number) {
  const topRoute = navigator.routes.at(-1)
  const isCovered = () => navigator.routes.at(-1) !== topRoute && navigator.routes.at(-1)?.name === null
  const close = () => {
    stopWatching()
    if (navigator.snackbar === view) navigator.snackbar = null
  }
  const view = render(close)
  navigator.snackbar = view
  const stopWatching = when(isCovered, close)
  setTimeout(close, shownMs)
}
