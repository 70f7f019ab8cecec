import { app } from '../app'

/** The most entries that browsers keep in the history. At this length, new entries no longer change `history.length`. */
const maxEntries = 50

/** Longest time that a new web view waits until the entries of the previous one are removed. */
const maxRemovalMs = 1000

/** The history entries of an iframe. Browsers add them to the app's own history, above the app's current entry. */
export class FrameHistory {
  /** Resolves when the entries of the last iframe are out of the history. Entries added before that would be removed, too. */
  static forgotten?: Promise<void>
  private readonly appEntryKey = navigation.currentEntry?.key
  private readonly lengthAtStart = history.length
  private entryCount = -1
  private requestedSteps = 0
  private isReturning = false

  /** Call it when the iframe has loaded a page. Its first page adds no entry. */
  loaded() {
    if (!this.isReturning) this.entryCount++
    this.isReturning = false
  }

  get canGoBack() {
    return this.entryCount > 0 && this.isOnTop
  }

  /** False if the user has gone back past the iframe's entries. */
  get isOnTop() {
    return navigation.currentEntry?.key === this.appEntryKey && navigation.currentEntry?.index !== 0
  }

  /** Combines several calls into one, because otherwise the browser would go back only once. */
  goBack() {
    if (this.requestedSteps === 0) queueMicrotask(() => this.applySteps())
    this.requestedSteps++
  }

  private applySteps() {
    history.go(-Math.min(this.requestedSteps, Math.max(this.entryCount, 1))) // never past the iframe's first page
    this.entryCount = Math.max(0, this.entryCount - this.requestedSteps)
    this.requestedSteps = 0
    this.isReturning = true
  }

  /**
   * Removes the entries of a closed iframe. Otherwise each would need a press of the back key that seems to do nothing. Goes back
   * to the entry before them, and adds the app's own entry again.
   */
  forget() {
    const { key, index } = navigation.currentEntry!
    const hasSteps = this.entryCount > 0 || history.length > this.lengthAtStart || history.length >= maxEntries
    if (!hasSteps || key !== this.appEntryKey) return
    if (index === 0) {
      // The iframe's entries have pushed all others out of the history. Guard the back key again, as at the start.
      history.replaceState(null, '')
      return app.interceptBackKey()
    }
    const state = history.state
    const previousEntry = navigation.entries()[index - 1]!
    FrameHistory.forgotten = new Promise<void>((resolve) => {
      const stopWaiting = app.onBack(() => {
        stopWaiting()
        history.pushState(state, '')
        resolve()
        return true
      })
      navigation.traverseTo(previousEntry.key).finished?.catch(() => resolve()) // rejects because `pushState` interrupts it
      setTimeout(resolve, maxRemovalMs)
    })
  }
}
