import { when } from 'mobx'
import type { ReactNode } from 'react'
import { navigator } from './navigator'

/** Tells something at the foot of the page for a while. It goes by itself, at once when something is laid over the page. */
export function showNote(draw: (close: () => void) => ReactNode, shownMs: number) {
  const top = navigator.routes.at(-1)
  const isCovered = () => navigator.routes.at(-1) !== top && navigator.routes.at(-1)?.name === null
  const close = () => {
    stopWatching()
    if (navigator.note === view) navigator.note = null
  }
  const view = draw(close)
  navigator.note = view
  const stopWatching = when(isCovered, close)
  setTimeout(close, shownMs)
}
