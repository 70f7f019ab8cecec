import { observable, reaction } from 'mobx'
import { app } from '../platform/app'
import { readJson, writeJson } from '../records/json'
import { accountStore } from './account/accountStore'
import { loginSignal } from './account/loginSignal'
import type { BaseController, ChangeOptions } from './BaseController'

const saveDelayMs = 300
const maxDrafts = 9

/** Forms that are being sent, by storage key. Sending continues even if the page of the form closes. */
const inFlight = new Map<string, { text: string; arrival: Promise<boolean> }>()

/**
 * Returns a storage key that no form in flight uses. The draft of a form in flight must not be overwritten, because sending may
 * fail. Prefers a key with a stored draft, so that the user can restore it.
 */
function findFreeKey(key: string): string {
  const freeKeys = Array.from({ length: maxDrafts }, (_, index) => key + ' next'.repeat(index)).filter(
    (candidate) => !inFlight.has(candidate),
  )
  return freeKeys.find((candidate) => accountStore.get(candidate) !== null) ?? freeKeys[0] ?? key
}

/**
 * The unsent input of a page. It survives closing the page and the app. The next `Draft` with the same `name` restores it, so
 * `name` has to contain the id of the customer or order that the input belongs to.
 */
export class Draft<Form extends object> {
  readonly form: Form
  private readonly key: string
  /** Whether the stored draft belongs to this form. Otherwise it is an earlier one, which the user has not restored yet. */
  private ownsStoredDraft: boolean
  private isSent = false

  constructor(
    private readonly controller: BaseController<any>,
    name: string,
    private readonly emptyForm: Form,
    /**
     * Asks whether to restore an earlier form: false deletes it, undefined keeps it. Without `confirmRestore`, it is always
     * restored.
     */
    confirmRestore?: (earlierForm: Form) => Promise<boolean | undefined>,
    /** The form is never stored. */
    private readonly isSecret = false,
  ) {
    this.key = confirmRestore ? findFreeKey(`draft ${name}`) : `draft ${name}`
    this.ownsStoredDraft = !confirmRestore
    const earlierForm = this.readStoredForm()
    this.form = observable(confirmRestore ? { ...emptyForm } : earlierForm)
    if (confirmRestore && accountStore.get(this.key)) void this.restore(earlierForm, confirmRestore)

    const stopWatching = reaction(() => this.text, this.save, { delay: saveDelayMs })
    controller.addCleanup(app.onLeaving(this.save))
    controller.addCleanup(() => {
      stopWatching()
      this.save()
    })
    this.followEarlierSending()
  }

  /**
   * Sends the form, and resolves to whether it has arrived. If so, the draft is deleted. If the same form is still being sent from
   * an earlier visit to the page, waits for that request instead.
   */
  async send(path: string, params: object, doneText?: string, options: ChangeOptions = {}): Promise<boolean> {
    this.save()
    const { text } = this
    const earlierSending = inFlight.get(this.key)
    this.isSent = await (earlierSending?.text === text ? earlierSending.arrival : this.submit(text, path, { ...options, params }, doneText))
    return this.isSent
  }

  private async submit(text: string, path: string, options: ChangeOptions, doneText?: string) {
    const arrival = this.controller.submit(path, options, doneText)
    inFlight.set(this.key, { text, arrival })
    loginSignal().addEventListener('abort', () => inFlight.delete(this.key))
    if ((await arrival) && accountStore.get(this.key) === text) void accountStore.remove(this.key)
    if (inFlight.get(this.key)?.arrival === arrival) inFlight.delete(this.key) // keeps the entry of a newer form
    return arrival
  }

  /** Empties the form and deletes its draft. */
  discard() {
    Object.assign(this.form, this.emptyForm)
    this.save()
  }

  /**
   * Loads the stored form again. For work that continues after the page has closed, because the user may have reopened the page
   * and changed the form since.
   */
  reload() {
    Object.assign(this.form, this.readStoredForm())
  }

  private readStoredForm(): Form {
    const storedText = accountStore.get(this.key) as string | null
    return { ...this.emptyForm, ...(storedText ? (readJson(storedText) as Partial<Form>) : {}) }
  }

  /** If the page is reopened while its form is being sent, closes it once the form has arrived, unless the user has changed the form. */
  private followEarlierSending() {
    const earlierSending = inFlight.get(this.key)
    void earlierSending?.arrival.then((hasArrived) => {
      if (!hasArrived || this.text !== earlierSending.text) return
      this.isSent = true
      this.controller.complete()
    })
  }

  private async restore(earlierForm: Form, confirmRestore: (earlierForm: Form) => Promise<boolean | undefined>) {
    await null // lets the page open before `confirmRestore` asks the user
    // After a restart, the page may reopen below another one. It then restores the draft without asking.
    const isCovered = this.controller.isCovered
    const shouldRestore = isCovered || (await confirmRestore(earlierForm))
    if (shouldRestore) Object.assign(this.form, earlierForm)
    else if (shouldRestore === false && !this.ownsStoredDraft) void accountStore.remove(this.key)
  }

  private get text() {
    return writeJson(this.form)
  }

  /** Stores the form at once. Also works after the page has closed. */
  save = () => {
    if (this.isSent || this.isSecret) return
    const { text } = this
    if (text !== writeJson(this.emptyForm)) {
      this.ownsStoredDraft = true
      void accountStore.set(this.key, text)
    } else if (this.ownsStoredDraft && accountStore.get(this.key) !== null) void accountStore.remove(this.key)
  }
}
