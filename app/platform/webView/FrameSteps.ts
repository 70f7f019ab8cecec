import { app } from '../app'

/** Browsers keep no more. From then on the length doesn't tell whether there are new ones. */
const mostSteps = 50

/** No page waits longer for the steps of another one to go. */
const longestStepMs = 1000

/** A frame's pages lie in the browser's one history, above the entry on which the app stood when the frame came. */
export class FrameSteps {
  /** Resolves once the steps of the last frame are out of the history. An entry that is added before that would go with them. */
  static forgotten?: Promise<void>
  private readonly entry = navigation.currentEntry?.key
  private readonly lengthAtStart = history.length
  private count = -1
  private asked = 0
  private isReturning = false

  /** The frame shows another page. Its first one takes no step. */
  loaded() {
    if (!this.isReturning) this.count++
    this.isReturning = false
  }

  get canGoBack() {
    return this.count > 0 && this.isOnTop
  }

  /** False once the user has gone back past the frame. */
  get isOnTop() {
    return navigation.currentEntry?.key === this.entry && navigation.currentEntry?.index !== 0
  }

  /** Steps asked for together are taken together: the browser would take but one. */
  goBack() {
    if (this.asked === 0) queueMicrotask(() => this.go())
    this.asked++
  }

  private go() {
    history.go(-Math.min(this.asked, Math.max(this.count, 1))) // never past the frame's first page
    this.count = Math.max(0, this.count - this.asked)
    this.asked = 0
    this.isReturning = true
  }

  /** The steps of a closed frame would each be a press of the back key that does nothing: the app's entry is laid anew, over them. */
  forget() {
    const { key, index } = navigation.currentEntry!
    const hasSteps = this.count > 0 || history.length > this.lengthAtStart || history.length >= mostSteps
    if (!hasSteps || key !== this.entry) return
    if (index === 0) {
      // A long visit has pushed all below out of the history: the back key is guarded as at the start.
      history.replaceState(null, '')
      return app.holdBackKey()
    }
    const entry = history.state
    const below = navigation.entries()[index - 1]!
    FrameSteps.forgotten = new Promise<void>((resolve) => {
      const stopWaiting = app.onBack(() => {
        stopWaiting()
        history.pushState(entry, '')
        resolve()
        return true
      })
      navigation.traverseTo(below.key).finished?.catch(() => resolve()) // ended by the new entry
      setTimeout(resolve, longestStepMs)
    })
  }
}
