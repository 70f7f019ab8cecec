/** More than anybody presses the back key without touching the screen in between. */
const guardCount = 12
/** So soon after one press, another was meant for what that one has closed. */
const doublePressMs = 500
/** It passes over the entries on which nobody has touched the page: guards hold the key only above one that was touched. */
const isFirefox = /Firefox/.test(navigator.userAgent)

let handlers: (() => boolean)[] = []
let address = location.href
let isLeaving = false
let usedAt = 0
let watcher: CloseWatcher | undefined

/** The number of the guard entry on which the history stands; 0 is the app's own entry. */
const guardNow = () => Number(history.state) || 0

/**
 * Each press of the phone's back key leaves an entry of the browser's history. Guard entries on top of our own catch
 * them. Chromium passes over all of them while the user has done nothing else since the newest was made.
 */
function guard() {
  for (let number = guardNow() + 1; number <= guardCount; number++) history.pushState(number, '')
}

/** Hears the key also where nobody has touched the page, as after a tap on a notification. */
function watch() {
  if (!('CloseWatcher' in window)) return
  watcher?.destroy() // one press would close a page for each
  watcher = new CloseWatcher()
  watcher.onclose = () => isUsed() && watch()
}

/** The app comes to the screen, for the first time or after the key has closed it. */
function begin() {
  if (document.hidden || guardNow() > 0) return
  if (!isFirefox || navigator.userActivation.hasBeenActive) guard()
  watch()
}

/** Keeps the key from closing the app. It takes the browser a while, so the first page comes before. */
export function holdBackKey() {
  begin()
  document.addEventListener('visibilitychange', begin)
}

window.addEventListener(
  'click', // of a finger, a key or a screen reader
  () => {
    watcher?.destroy()
    guard()
  },
  { capture: true },
)

function isUsed(): boolean {
  const isTaken = handlers.toReversed().some((handler) => handler())
  if (isTaken) usedAt = Date.now()
  return Date.now() - usedAt < doublePressMs
}

window.addEventListener('popstate', () => {
  if (location.href !== address) {
    address = location.href // typed by hand
    return
  }
  if (!isLeaving && isUsed()) {
    // In Firefox one press goes past all guard entries. Chromium gets here step by step, and heeds none made without a touch.
    if (guardNow() === 0) guard()
    return
  }
  isLeaving = guardNow() > 0
  history.go(isLeaving ? -guardNow() : -1)
})

/** The newest handler is asked first; one that answers true has used the key. With none, the app closes. */
export function onBack(handler: () => boolean) {
  handlers = [...handlers, handler]
  return () => {
    handlers = handlers.filter((other) => other !== handler)
  }
}
