import { observable, observableRef } from 'mobx'
import { writeJson } from '../../records/json'
import type { BaseResponse } from '../requests/BaseResponse'

export interface Reading<Answer, Question, Manner> {
  /** Where the answer hangs on something. Null where there is nothing to ask, and so nothing. */
  by?: () => Question | null
  ask: (question: Question, manner: Manner) => Promise<BaseResponse<Answer>>
  /** What else is to be done with an answer, the later ones too. */
  take?: (answer: Answer) => unknown
}

/**
 * What the back end answers to one question. Each answer belongs to the request that asked: one that a newer question has
 * overtaken is dropped. What has been shown stays until the next answer has come, also when that fails.
 */
export class SingleAnswer<Answer, Question = any, Manner = any> {
  /** Null before the first answer, and where there is nothing. */
  @observableRef accessor value: Answer | null = null
  /** What goes on now, or how it ended. */
  @observable accessor status: 'idle' | 'reading' | 'failed' = 'idle'
  /** Why it failed, in the back end's words. */
  @observable accessor failure: string | null = null
  /** An answer has come, so that no value means that there is none. */
  @observable accessor isLoaded = false
  /** What the value is the answer to. */
  @observableRef accessor askedBy: Question | null = null
  protected run = 0
  /** Resolves once nothing is being read any more. */
  private ending: PromiseWithResolvers<void> | null = null

  constructor(private readonly reading: Reading<Answer, Question, Manner>) {}

  get question(): Question | null {
    return this.reading.by ? this.reading.by() : (undefined as Question)
  }

  /** What is shown does not, or not yet, answer what is asked now. */
  get isOutdated(): boolean {
    return !this.isLoaded || writeJson(this.askedBy) !== writeJson(this.question)
  }

  /** Somebody has asked for it, so that it is there, or will be. */
  get wasAsked(): boolean {
    return this.isLoaded || this.status !== 'idle'
  }

  /** Its place is kept free: the first answer may still come. */
  get isComing(): boolean {
    return !this.isLoaded && this.status !== 'failed'
  }

  /** What is known from before stands until the first answer has come, if it answers the same. */
  startWith(question: Question, value: Answer) {
    if (writeJson(question) === writeJson(this.question)) this.keep(question, value)
  }

  /** Answers false when it failed. One that is overtaken by the next ends with that. */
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

  /** The value, asked for now where it is not there. Null when it can't be had. */
  get = async (manner?: Manner): Promise<Answer | null> => {
    if (this.value === null) await this.read(manner)
    return this.value
  }

  /** Waits for what is being read, and answers whether the last try has brought an answer. */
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
