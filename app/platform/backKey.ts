/** Number of history entries that catch the back key. Nobody presses it more often without touching the screen in between. */
const guardCount = 12
/** A second press within this time never closes the app, because it was meant for the page that the first press has closed. */
const doublePressMs = 500
/**
 * In Firefox, the back key skips all entries on which the user has not touched the page. Before the first touch it would skip the
 * app, too, so guard entries don't help.
 */
const isFirefox = /Firefox/.test(navigator.userAgent)

let handlers: (() => boolean)[] = []
let lastUrl = location.href
let isLeaving = false
let lastHandledAt = 0
let closeWatcher: CloseWatcher | undefined

/** The number of the current guard entry, or 0 if the browser is at the app's own entry. */
const readGuardNumber = () => Number(history.state) || 0

/**
 * The back key goes back one entry in the browser's history. Guard entries above the app's own entry catch the presses. Chromium
 * skips all guard entries if the user has done nothing since the newest was added.
 */
function addGuardEntries() {
  for (let number = readGuardNumber() + 1; number <= guardCount; number++) history.pushState(number, '')
}

/** Catches the back key even if the page was never touched, for example after a tap on a notification. */
function watchBackKey() {
  if (!('CloseWatcher' in window)) return
  closeWatcher?.destroy() // otherwise one press would close a page for each watcher
  closeWatcher = new CloseWatcher()
  closeWatcher.onclose = () => handlePress() && watchBackKey()
}

/** Called when the app becomes visible: at the start, or after the back key has closed it. */
function startIntercepting() {
  if (document.hidden || readGuardNumber() > 0) return
  if (!isFirefox || navigator.userActivation.hasBeenActive) addGuardEntries()
  watchBackKey()
}

/**
 * Keeps the back key from closing the app. Call it after the first page is shown, because adding history entries takes a while.
 */
export function interceptBackKey() {
  startIntercepting()
  document.addEventListener('visibilitychange', startIntercepting)
}

window.addEventListener(
  'click', // unlike touch events, it is also fired by keys and screen readers
  () => {
    closeWatcher?.destroy()
    addGuardEntries()
  },
  { capture: true },
)

/** Calls the handlers. Returns false if the press should close the app. */
function handlePress(): boolean {
  const isHandled = handlers.toReversed().some((handler) => handler())
  if (isHandled) lastHandledAt = Date.now()
  return Date.now() - lastHandledAt < doublePressMs
}

window.addEventListener('popstate', () => {
  if (location.href !== lastUrl) {
    lastUrl = location.href // not the back key: the user has edited the address
    return
  }
  if (!isLeaving && handlePress()) {
    // Firefox skips all guard entries at once, so they are added again. Chromium uses them up one by one, and ignores new ones
    // until the next touch.
    if (readGuardNumber() === 0) addGuardEntries()
    return
  }
  isLeaving = readGuardNumber() > 0
  history.go(isLeaving ? -readGuardNumber() : -1)
})

/**
 * Handlers are called from the newest to the oldest, until one returns true. If none does, the app closes. Returns a function
 * that removes the handler.
 */
export function onBack(handler: () => boolean) {
  handlers = [...handlers, handler]
  return () => {
    handlers = handlers.filter((other) => other !== handler)
  }
}
