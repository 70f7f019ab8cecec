import { type StoredValue, store } from '../../platform/store'
import { isOfAccount } from './accountStore'

const place = 'typed'
const lifetimeMs = 60_000

interface Typed {
  time: number
  changes: [string, StoredValue | null][]
}

/**
 * A reload leaves no time to seal what was typed a moment ago. The window's own memory, which goes with it, carries that to
 * the next start.
 */
export function carryThroughReload() {
  const text = sessionStorage.getItem(place)
  sessionStorage.removeItem(place)
  const { time, changes } = JSON.parse(text ?? '{"time":0}') as Typed
  if (Date.now() - time < lifetimeMs) void store.takeOver(changes)

  window.addEventListener('pagehide', () => {
    const typed: Typed = { time: Date.now(), changes: store.unwritten().filter(([name]) => isOfAccount(name)) }
    if (typed.changes.length > 0) sessionStorage.setItem(place, JSON.stringify(typed))
  })
}
