import type { ReactNode } from 'react'
import { navigator } from '../../core/pages/navigator'
import { Sheet, type SheetOptions } from './Sheet'

/** Shows a sheet. `close` closes it even if something else is open above it, and `closed` resolves to the result. */
export function showSheet<T = void>(
  content: (close: (result?: T) => void) => ReactNode,
  /** `args` are passed to a controller inside the sheet. */
  { args, ...options }: SheetOptions & { args?: unknown } = {},
) {
  const sheet = navigator.show<T>(<Sheet {...options} onLeave={() => sheet.close()} content={() => content(sheet.close)} />, { args })
  return sheet
}
