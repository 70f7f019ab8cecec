import type { ReactNode } from 'react'
import { navigator } from '../../core/pages/navigator'
import { Sheet, type SheetOptions } from './Sheet'

/** Lays a sheet over the screen. It closes by its own `close`, whatever else is open, and `closed` tells with what. */
export function showSheet<T = void>(
  content: (close: (result?: T) => void) => ReactNode,
  /** `args` are for a controller of the sheet's own. */
  { args, ...options }: SheetOptions & { args?: unknown } = {},
) {
  const shown = navigator.show<T>(<Sheet {...options} onLeave={() => shown.close()} content={() => content(shown.close)} />, { args })
  return shown
}
