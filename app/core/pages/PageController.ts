import { presentLogin } from '../account/presentLogin'
import { hold } from './hold'
import { type Controller, navigator, type Route } from './navigator'
import { waitFor } from './waitFor'
import { whileSeen } from './whileSeen'

/** A page's beginning and end, and what goes on in between. */
export class PageController<Args = unknown> implements Controller {
  private isOpen = false
  private readonly openings: (() => void)[] = []
  private readonly endings: (() => void)[] = []
  /** The page belongs to the login that it was opened under. */
  protected readonly login = presentLogin()

  constructor(protected readonly route: Route) {}

  /** What the page was opened with. */
  get args() {
    return this.route.args as Args
  }

  /** Something may have been opened over the page, or the page left, while an answer was on its way. */
  get isOnTop() {
    return navigator.routes.at(-1) === this.route
  }

  /** Another page lies over it, not just a dialog. */
  get isCovered() {
    return navigator.topPage !== this.route
  }

  /** An answer that comes later may be meant for an account that has ended. */
  get isClosed() {
    return !navigator.routes.includes(this.route)
  }

  /** When the page is first shown. */
  onInit(): void {}
  /** When the page has been closed. */
  onClose(): void {}

  /** What the page begins with by itself, behind `onInit`. */
  protected onceOpen(opening: () => void) {
    this.openings.push(opening)
  }
  /** Takes off a listener, stops a timer and the like when the page closes. */
  untilClosed(ending: () => void) {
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

  /** Closes the page, whatever lies over it. */
  leave = () => navigator.close(this.route)
  /** Closes the page, and tells whoever opened it that what it was for is done. */
  complete = () => navigator.close(this.route, true)

  /** The loading indicator shows until this has come. Whoever has left the page does not wait for it. */
  waitFor = <T>(work: Promise<T>, text?: string): Promise<T> => waitFor(work, text, this.route)
  /** What the user has filled in stands still until this has ended. */
  hold = <T>(work: Promise<T>): Promise<T> => hold(this.route, work)
  /** Asks again and again until the answer is true, and rests while nobody looks at the page. */
  whileSeen = (everyMs: number, ask: () => Promise<boolean>) => void whileSeen(this.route, everyMs, ask)
}
