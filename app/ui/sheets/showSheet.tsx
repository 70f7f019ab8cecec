import type { ReactNode } from 'react'
import { navigator } from '../../core/navigator'
import { Sheet, type SheetOptions } from './Sheet'

/** Lays a sheet over the screen. It closes by its own `close`, whatever else is open, and `closed` tells with what. */
export function showSheet<T = void>(content: (close: (result?: T) => void) => ReactNode, options: SheetOptions = {}) {
  const shown = navigator.show<T>(<Sheet {...options} onLeave={() => shown.close()} content={() => content(shown.close)} />)
  return shown
}
