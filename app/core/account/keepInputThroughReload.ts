import { type StoredValue, store } from '../../platform/store'
import { isOfAccount } from './accountStore'

const storageKey = 'typed'
const lifetimeMs = 60_000

interface LatestInput {
  time: number
  changes: [string, StoredValue | null][]
}

/**
 * Encrypting takes too long to store the latest input before a reload. So `sessionStorage`, which ends with the window, keeps it
 * for the next start.
 */
export function keepInputThroughReload() {
  const text = sessionStorage.getItem(storageKey)
  sessionStorage.removeItem(storageKey)
  const { time, changes } = JSON.parse(text ?? '{"time":0}') as LatestInput
  if (Date.now() - time < lifetimeMs) void store.takeOver(changes)

  window.addEventListener('pagehide', () => {
    const latestInput: LatestInput = { time: Date.now(), changes: store.unwrittenChanges().filter(([name]) => isOfAccount(name)) }
    if (latestInput.changes.length > 0) sessionStorage.setItem(storageKey, JSON.stringify(latestInput))
  })
}
