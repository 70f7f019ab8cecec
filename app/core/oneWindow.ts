import { elsewhere } from '../platform/serviceWorker/elsewhere'

const opened = new BroadcastChannel('opened')

/** This window has given way to another one. */
export const isOpenElsewhere = () => location.pathname + location.search === elsewhere

/**
 * The app works in one window, the newest: two would write over each other's storage, and the chat service would take the
 * second for another phone and log the user out.
 */
export function takeOver() {
  opened.postMessage(null)
  opened.onmessage = () => location.replace(elsewhere)
}

export const comeBack = () => location.replace('/')
