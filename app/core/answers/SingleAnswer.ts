import { observable, observableRef } from 'mobx'
import { writeJson } from '../../records/json'
import type { BaseResponse } from '../requests/BaseResponse'

export interface Reading<Answer, Question, Manner> {
  /** The request parameters, if there are any. With null, nothing is requested and the value is null. */
  by?: () => Question | null
  ask: (question: Question, manner: Manner) => Promise<BaseResponse<Answer>>
  /** Called with each response that has data. */
  take?: (answer: Answer) => unknown
}

/**
 * A single value from the back end. Responses to outdated requests are ignored. The old value stays until a new one has loaded.
 */
export class SingleAnswer<Answer, Question = any, Manner = any> {
  /** Null before the first response, or if there is no value. */
  @observableRef accessor value: Answer | null = null
  @observable accessor status: 'idle' | 'reading' | 'failed' = 'idle'
  /** Why loading failed, as text for the user. */
  @observable accessor failure: string | null = null
  /** True once there is a response or a stored value. If `value` is null then, there is none. */
  @observable accessor isLoaded = false
  /** The request parameters that `value` was loaded with. */
  @observableRef accessor askedBy: Question | null = null
  protected run = 0
  /** Resolves when no request is in flight. */
  private ending: PromiseWithResolvers<void> | null = null

  constructor(private readonly reading: Reading<Answer, Question, Manner>) {}

  get question(): Question | null {
    return this.reading.by ? this.reading.by() : (undefined as Question)
  }

  /** True if `value` is not loaded, or was loaded with other parameters than the current ones. */
  get isOutdated(): boolean {
    return !this.isLoaded || writeJson(this.askedBy) !== writeJson(this.question)
  }

  /** True once loading has started, even if it failed. */
  get wasAsked(): boolean {
    return this.isLoaded || this.status !== 'idle'
  }

  /** True until the first response or failure, so that the page can reserve space. */
  get isComing(): boolean {
    return !this.isLoaded && this.status !== 'failed'
  }

  /** Shows a stored value until the first response, if it was loaded with the same parameters. */
  startWith(question: Question, value: Answer) {
    if (writeJson(question) === writeJson(this.question)) this.keep(question, value)
  }

  /** Resolves to false on failure. If another read starts meanwhile, resolves with its result. */
  read = (manner: Manner = {} as Manner): Promise<boolean> => {
    const run = ++this.run
    this.ending ??= Promise.withResolvers()
    void this.readNow(run, manner).finally(() => run === this.run && this.end())
    return this.hasCome()
  }

  private end() {
    this.ending?.resolve()
    this.ending = null
  }

  /** Returns the value, and loads it first if there is none. Null on failure. */
  get = async (manner?: Manner): Promise<Answer | null> => {
    if (this.value === null) await this.read(manner)
    return this.value
  }

  /** Waits for a request in flight. Resolves to false if the last one failed. */
  hasCome = async (): Promise<boolean> => {
    await this.ending?.promise
    return this.status !== 'failed'
  }

  protected async readNow(run: number, manner: Manner) {
    const { question } = this
    if (question === null) return this.keep(null, null)
    this.status = 'reading'
    const { succeeded, result, msg } = await this.reading.ask(question, manner)
    if (run !== this.run) return
    if (!succeeded) return this.fail(msg)
    this.keep(question, result)
    if (result !== null) this.reading.take?.(result)
  }

  protected keep(question: Question | null, value: Answer | null) {
    this.value = value
    this.askedBy = question
    this.isLoaded = true
    this.failure = null
    this.status = 'idle'
  }

  protected fail(why: string | null) {
    this.status = 'failed'
    this.failure = why
  }
}
