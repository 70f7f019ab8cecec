import { compareStructural, reaction } from 'mobx'
import type { BaseController } from '../../../core/BaseController'
import { showErrorToast } from '../../../core/pages/toast'
import { RemoteValue, type RemoteValueOptions } from '../../../core/remoteValues/RemoteValue'
import { wait } from '../../../platform/wait'

interface LookUpOptions<Params, Data> extends RemoteValueOptions<Data, Params, unknown> {
  getParams: () => Params | null
  /** Delay before each request, so that typing does not send one per letter. */
  pauseMs?: number
}

/** A value from the back end that depends on fields of a form, and is reloaded when they change. */
export class LookUp<Params, Data> extends RemoteValue<Data, Params> {
  private readonly pauseMs: number

  constructor(controller: BaseController<any>, { pauseMs = 0, ...options }: LookUpOptions<Params, Data>) {
    super(options)
    this.pauseMs = pauseMs
    controller.attachValue(this, { isManual: true })
    controller.addCleanup(reaction(options.getParams, () => void this.load(), { equals: compareStructural, fireImmediately: true }))
  }

  /** Null if the fields have changed since the value was loaded. */
  get currentValue(): Data | null {
    return this.isOutdated ? null : this.value
  }

  /** Whether the back end has returned `currentValue`. False if a required field is empty, because then nothing is requested. */
  get hasCurrentValue() {
    return !this.isOutdated && this.loadedParams !== null
  }

  protected override async loadNow(loadId: number, visibility: unknown) {
    if (this.pauseMs) {
      this.status = 'reading'
      await wait(this.pauseMs)
    }
    if (loadId === this.loadId) await super.loadNow(loadId, visibility)
  }

  /** Waits for the current value, and retries a failed request. Resolves to false if the value can't be loaded. */
  ensureLoaded = async (): Promise<boolean> => (await this.waitForLoad()) || this.load()

  /** Like `ensureLoaded`, but shows why it has failed. */
  ensureLoadedOrShowError = async (): Promise<boolean> => (await this.ensureLoaded()) || showErrorToast(this.failure || '请求失败')
}
