import { appLeft } from '../../platform/app'
import { isReplacedWindow, replacedWindowUrl } from '../../platform/serviceWorker/replacedWindow'
import { type StoredValue, store } from '../../platform/store'

/** A new window announces itself here. The previous one replies with input that it has not stored yet. */
const windowChannel = new BroadcastChannel('windows')

/** A reply that takes longer is ignored. It comes from a window that the phone had suspended, and is outdated. */
const replyTimeoutMs = 5000

/** Whether this window has been replaced by a newer one. */
export const isOpenElsewhere = () => isReplacedWindow(location.pathname + location.search)

/**
 * Makes this window the only one that runs the app. Two would overwrite each other's storage, and the chat service would take the
 * second for another phone and log the user out.
 */
export function becomeOnlyWindow(storageReady: Promise<unknown>) {
  const openedAt = Date.now()
  windowChannel.postMessage('opened')
  windowChannel.onmessage = async ({ data }: MessageEvent<'opened' | [string, StoredValue | null][]>) => {
    if (data !== 'opened') {
      if (Date.now() - openedAt > replyTimeoutMs) return
      await storageReady
      return store.takeOver(data)
    }
    appLeft.fire()
    windowChannel.postMessage(store.handOver())
    location.replace(replacedWindowUrl)
  }
}

export const reopenApp = () => location.replace('/')
