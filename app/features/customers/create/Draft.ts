import { observable, reaction } from 'mobx'
import { StorageManager } from '../../../core/StorageManager'
import { store } from '../../../platform/store'
import { readJson, writeJson } from '../../../records/json'

const pauseMs = 300

/** What a user has filled in and not sent yet. It outlives its page and the app, for each user their own. */
export class Draft<Form extends object> {
  readonly form: Form
  private readonly key: string
  private readonly stopWatching: () => void
  private isSent = false

  constructor(
    name: string,
    private readonly empty: Form,
  ) {
    this.key = `draft ${name} ${StorageManager.userLoginEntity?.userId}`
    const kept = store.get(this.key) as string | null
    this.form = observable({ ...empty, ...(kept ? (readJson(kept) as Partial<Form>) : {}) })
    this.stopWatching = reaction(() => writeJson(this.form), this.keep, { delay: pauseMs })
  }

  /** When the page closes. */
  close() {
    this.stopWatching()
    this.keep()
  }

  /** When the form has been sent: the next one begins empty. */
  drop() {
    this.isSent = true
    void store.remove(this.key)
  }

  private keep = () => {
    if (this.isSent) return
    const text = writeJson(this.form)
    if (text !== writeJson(this.empty)) void store.set(this.key, text)
    else if (store.get(this.key) !== null) void store.remove(this.key)
  }
}
