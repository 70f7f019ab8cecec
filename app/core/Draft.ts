import { observable, reaction } from 'mobx'
import { app } from '../platform/app'
import { readJson, writeJson } from '../records/json'
import { accountStore } from './account/accountStore'
import { presentLogin } from './account/presentLogin'
import type { BaseController, ChangeOptions } from './BaseController'

const pauseMs = 300
const mostPlaces = 9

/** Forms on their way to the back end, which go on when their page is left. */
const underWay = new Map<string, { text: string; hasArrived: Promise<boolean> }>()

/** Where a form is kept whose page may be opened for something else before it has arrived: it stays where it is, and may fail yet. */
function freePlace(place: string): string {
  const places = Array.from({ length: mostPlaces }, (_, index) => place + ' next'.repeat(index)).filter((one) => !underWay.has(one))
  return places.find((one) => accountStore.get(one) !== null) ?? places[0] ?? place
}

/**
 * What a user has filled in on a page and not sent yet. It outlives the page and the app, and comes back under the same
 * name: what belongs to one customer or order has their id in it.
 */
export class Draft<Form extends object> {
  readonly form: Form
  private readonly key: string
  /** What is kept is this form, and not an earlier one that the user has not gone back to. */
  private isKept: boolean
  private isSent = false

  constructor(
    private readonly controller: BaseController<any>,
    name: string,
    private readonly empty: Form,
    /** Asks whether the user goes on with an earlier form: false gives it up, undefined keeps it. Without the question, they go on. */
    goesOn?: (earlier: Form) => Promise<boolean | undefined>,
    /** Nothing of it stays on the phone. */
    private readonly isSecret = false,
  ) {
    this.key = goesOn ? freePlace(`draft ${name}`) : `draft ${name}`
    this.isKept = !goesOn
    const kept = accountStore.get(this.key) as string | null
    const earlier: Form = { ...empty, ...(kept ? (readJson(kept) as Partial<Form>) : {}) }
    this.form = observable(goesOn ? { ...empty } : earlier)
    if (goesOn && kept) void this.bringBack(earlier, goesOn)

    const stopWatching = reaction(() => this.text, this.keep, { delay: pauseMs })
    controller.untilClosed(app.onLeaving(this.keep))
    controller.untilClosed(() => {
      stopWatching()
      this.keep()
    })
    this.followEarlierSending()
  }

  /**
   * Sends what the form came to, and answers whether it has arrived. The next form then begins empty. Who left meanwhile,
   * came back and sends the same once more gets the answer of the first time.
   */
  async send(path: string, params: object, doneText?: string, options: ChangeOptions = {}): Promise<boolean> {
    this.keep()
    const { text } = this
    const earlier = underWay.get(this.key)
    this.isSent = await (earlier?.text === text ? earlier.hasArrived : this.submit(text, path, { ...options, params }, doneText))
    return this.isSent
  }

  private async submit(text: string, path: string, options: ChangeOptions, doneText?: string) {
    const hasArrived = this.controller.submit(path, options, doneText)
    underWay.set(this.key, { text, hasArrived })
    presentLogin().addEventListener('abort', () => underWay.delete(this.key))
    if ((await hasArrived) && accountStore.get(this.key) === text) void accountStore.remove(this.key)
    if (underWay.get(this.key)?.hasArrived === hasArrived) underWay.delete(this.key) // else the next one is on its way
    return hasArrived
  }

  /** The user gives it up, and the next form begins empty. */
  discard() {
    Object.assign(this.form, this.empty)
    this.keep()
  }

  /** The page is open again before its form has arrived: once it has, there is nothing left to do here. */
  private followEarlierSending() {
    const earlier = underWay.get(this.key)
    void earlier?.hasArrived.then((hasArrived) => {
      if (!hasArrived || this.text !== earlier.text) return
      this.isSent = true
      this.controller.complete()
    })
  }

  private async bringBack(earlier: Form, goesOn: (earlier: Form) => Promise<boolean | undefined>) {
    await null // the page comes first, and the question over it
    const wasOpen = this.controller.isCovered // it comes back under another page, after a newer build has started the app anew
    const isWanted = wasOpen || (await goesOn(earlier))
    if (isWanted) Object.assign(this.form, earlier)
    else if (isWanted === false && !this.isKept) void accountStore.remove(this.key)
  }

  private get text() {
    return writeJson(this.form)
  }

  private keep = () => {
    if (this.isSent || this.isSecret) return
    const { text } = this
    if (text !== writeJson(this.empty)) {
      this.isKept = true
      void accountStore.set(this.key, text)
    } else if (this.isKept && accountStore.get(this.key) !== null) void accountStore.remove(this.key)
  }
}
