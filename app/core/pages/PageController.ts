import { loginSignal } from '../account/loginSignal'
import { lockFields } from './lockFields'
import { type Controller, navigator, type Route } from './navigator'
import { pollWhileVisible } from './pollWhileVisible'
import { showLoadingDuring } from './showLoadingDuring'

/** The life cycle of a page, and work that is bound to it. */
export class PageController<Args = unknown> implements Controller {
  private isOpen = false
  private readonly openings: (() => void)[] = []
  private readonly endings: (() => void)[] = []
  /** The login under which the page was opened. */
  protected readonly login = loginSignal()

  constructor(protected readonly route: Route) {}

  /** What the page was opened with. */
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

  /** When the page is first shown. */
  onInit(): void {}
  /** When the page has been closed. */
  onClose(): void {}

  /** Runs `opening` when the page opens, after `onInit`. */
  protected onceOpen(opening: () => void) {
    this.openings.push(opening)
  }
  /** Runs `ending` when the page closes: removes a listener, stops a timer. */
  addCleanup(ending: () => void) {
    this.endings.push(ending)
  }

  open() {
    if (this.isOpen) return
    this.isOpen = true
    this.onInit()
    for (const opening of this.openings) opening()
  }

  close() {
    for (const ending of this.endings) ending()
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
  /** Calls `ask` at intervals until it resolves to true. Pauses while the page is not visible. */
  pollWhileVisible = (everyMs: number, ask: () => Promise<boolean>) => void pollWhileVisible(this.route, everyMs, ask)
}
