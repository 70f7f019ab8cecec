import { loginSignal } from '../account/loginSignal'
import { lockFields } from './lockFields'
import { type Controller, navigator, type Route } from './navigator'
import { pollWhileVisible } from './pollWhileVisible'
import { showLoadingDuring } from './showLoadingDuring'

/** The life cycle of a page, and work that is bound to it. */
export class PageController<Args = unknown> implements Controller {
  private isOpen = false
  private readonly openCallbacks: (() => void)[] = []
  private readonly cleanups: (() => void)[] = []
  /** The login under which the page was opened. */
  protected readonly login = loginSignal()

  constructor(protected readonly route: Route) {}

  get args() {
    return this.route.args as Args
  }

  /** False if something has opened above the page, or the page has closed. */
  get isOnTop() {
    return navigator.routes.at(-1) === this.route
  }

  /** True if another page is on top, or this one has closed. Dialogs don't count. */
  get isCovered() {
    return navigator.topPage !== this.route
  }

  get isClosed() {
    return !navigator.routes.includes(this.route)
  }

  /** Called when the page is first shown. */
  onInit(): void {}
  /** Called when the page has been closed. */
  onClose(): void {}

  /** Runs `callback` when the page opens, after `onInit`. */
  protected runOnOpen(callback: () => void) {
    this.openCallbacks.push(callback)
  }
  /** Runs `cleanup` when the page closes: removes a listener, stops a timer. */
  addCleanup(cleanup: () => void) {
    this.cleanups.push(cleanup)
  }

  open() {
    if (this.isOpen) return
    this.isOpen = true
    this.onInit()
    for (const callback of this.openCallbacks) callback()
  }

  close() {
    for (const cleanup of this.cleanups) cleanup()
    this.onClose()
  }

  /** Closes the page, even if something is open above it. */
  leave = () => navigator.close(this.route)
  /** Closes the page with the result `true`, which means that its task is done. */
  complete = () => navigator.close(this.route, true)

  /** Shows the loading indicator until `work` ends or the page closes. */
  showLoadingDuring = <T>(work: Promise<T>, text?: string): Promise<T> => showLoadingDuring(work, text, this.route)
  /** Disables the page's form fields until `work` ends. */
  lockFields = <T>(work: Promise<T>): Promise<T> => lockFields(this.route, work)
  /** Calls `check` at intervals until it resolves to true. Pauses while the page is not visible. */
  pollWhileVisible = (intervalMs: number, check: () => Promise<boolean>) => void pollWhileVisible(this.route, intervalMs, check)
}
