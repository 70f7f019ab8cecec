import { observable, reaction } from 'mobx'
import { store } from '../platform/store'
import { readJson, writeJson } from '../records/json'
import type { BaseController } from './BaseController'
import { StorageManager } from './StorageManager'

const pauseMs = 300

/** What a user has filled in on a page and not sent yet. It outlives the page and the app, for each user their own. */
export class Draft<Form extends object> {
  readonly form: Form
  private readonly key: string
  private isSent = false

  constructor(
    private readonly controller: BaseController<any>,
    name: string,
    private readonly empty: Form,
  ) {
    this.key = `draft ${name} ${StorageManager.userLoginEntity?.userId}`
    const kept = store.get(this.key) as string | null
    this.form = observable({ ...empty, ...(kept ? (readJson(kept) as Partial<Form>) : {}) })
    const stopWatching = reaction(() => writeJson(this.form), this.keep, { delay: pauseMs })
    controller.untilClosed(() => {
      stopWatching()
      this.keep()
    })
  }

  /** Sends what the form came to, and answers whether it has arrived. The next form then begins empty. */
  async send(path: string, params: object): Promise<boolean> {
    if (!(await this.controller.submit(path, { params, once: true }))) return false
    this.isSent = true
    void store.remove(this.key)
    return true
  }

  private keep = () => {
    if (this.isSent) return
    const text = writeJson(this.form)
    if (text !== writeJson(this.empty)) void store.set(this.key, text)
    else if (store.get(this.key) !== null) void store.remove(this.key)
  }
}
