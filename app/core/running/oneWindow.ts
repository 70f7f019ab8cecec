import { leaving } from '../../platform/app'
import { elsewhere, isElsewhere } from '../../platform/serviceWorker/elsewhere'
import { type StoredValue, store } from '../../platform/store'

/** A window says that it has opened. The one before answers with what the user had just typed there. */
const windows = new BroadcastChannel('windows')

/** The window before answers at once, unless the phone has put it to sleep. What it says when it wakes is out of date. */
const answersWithinMs = 5000

/** This window has given way to another one. */
export const isOpenElsewhere = () => isElsewhere(location.pathname + location.search)

/**
 * The app works in one window, the newest: two would write over each other's storage, and the chat service would take the
 * second for another phone and log the user out.
 */
export function takeOver(isReady: Promise<unknown>) {
  const openedAt = Date.now()
  windows.postMessage('opened')
  windows.onmessage = async ({ data }: MessageEvent<'opened' | [string, StoredValue | null][]>) => {
    if (data !== 'opened') {
      if (Date.now() - openedAt > answersWithinMs) return
      await isReady
      return store.takeOver(data)
    }
    leaving.fire()
    windows.postMessage(store.handOver())
    location.replace(elsewhere)
  }
}

export const comeBack = () => location.replace('/')
