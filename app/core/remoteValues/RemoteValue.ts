import { observable, observableRef } from 'mobx'
import { writeJson } from '../../records/json'
import type { BaseResponse } from '../requests/BaseResponse'

export interface RemoteValueOptions<Data, Params, Visibility> {
  /** The request parameters, if there are any. With null, nothing is requested and the value is null. */
  getParams?: () => Params | null
  request: (params: Params, visibility: Visibility) => Promise<BaseResponse<Data>>
  /** Called with each response that has data. */
  onLoaded?: (data: Data) => unknown
}

/**
 * A single value from the back end. Responses to outdated requests are ignored. The old value stays until a new one has loaded.
 */
export class RemoteValue<Data, Params = any, Visibility = any> {
  /** Null before the first response, or if there is no value. */
  @observableRef accessor value: Data | null = null
  @observable accessor status: 'idle' | 'reading' | 'failed' = 'idle'
  /** Why loading failed, as text for the user. */
  @observable accessor failure: string | null = null
  /** True once there is a response or a stored value. If `value` is null then, there is none. */
  @observable accessor isLoaded = false
  /** The request parameters that `value` was loaded with. */
  @observableRef accessor loadedParams: Params | null = null
  protected loadId = 0
  /** Resolves when no request is in flight. */
  private pendingLoad: PromiseWithResolvers<void> | null = null

  constructor(private readonly options: RemoteValueOptions<Data, Params, Visibility>) {}

  get params(): Params | null {
    return this.options.getParams ? this.options.getParams() : (undefined as Params)
  }

  /** True if `value` is not loaded, or was loaded with other parameters than the current ones. */
  get isOutdated(): boolean {
    return !this.isLoaded || writeJson(this.loadedParams) !== writeJson(this.params)
  }

  /** True once there is a value, or a request for it was sent, even if that failed. */
  get wasRequested(): boolean {
    return this.isLoaded || this.status !== 'idle'
  }

  /** True until the first response or failure, so that the page can reserve space. */
  get isPending(): boolean {
    return !this.isLoaded && this.status !== 'failed'
  }

  /** Shows a stored value until the first response, if it was loaded with the same parameters. */
  showStored(params: Params, value: Data) {
    if (writeJson(params) === writeJson(this.params)) this.setValue(params, value)
  }

  /** Resolves to false on failure. If another load starts meanwhile, resolves with its result. */
  load = (visibility: Visibility = {} as Visibility): Promise<boolean> => {
    const loadId = ++this.loadId
    this.pendingLoad ??= Promise.withResolvers()
    void this.loadNow(loadId, visibility).finally(() => loadId === this.loadId && this.endLoad())
    return this.waitForLoad()
  }

  private endLoad() {
    this.pendingLoad?.resolve()
    this.pendingLoad = null
  }

  /** Returns the value, and loads it first if there is none. Null on failure. */
  get = async (visibility?: Visibility): Promise<Data | null> => {
    if (this.value === null) await this.load(visibility)
    return this.value
  }

  /** Waits for a request in flight. Resolves to false if the last one failed. */
  waitForLoad = async (): Promise<boolean> => {
    await this.pendingLoad?.promise
    return this.status !== 'failed'
  }

  protected async loadNow(loadId: number, visibility: Visibility) {
    const { params } = this
    if (params === null) return this.setValue(null, null)
    this.status = 'reading'
    const { succeeded, result, msg } = await this.options.request(params, visibility)
    if (loadId !== this.loadId) return
    if (!succeeded) return this.fail(msg)
    this.setValue(params, result)
    if (result !== null) this.options.onLoaded?.(result)
  }

  protected setValue(params: Params | null, value: Data | null) {
    this.value = value
    this.loadedParams = params
    this.isLoaded = true
    this.failure = null
    this.status = 'idle'
  }

  protected fail(message: string | null) {
    this.status = 'failed'
    this.failure = message
  }
}
