import { observable, observableRef } from 'mobx'
import { writeJson } from '../../records/json'
import type { BaseResponse } from '../requests/BaseResponse'

interface Reading<Answer, Question, Manner> {
  /** Where the answer hangs on something. Null while there is nothing to ask. */
  by?: () => Question | null
  ask: (question: Question, manner: Manner) => Promise<BaseResponse<Answer>>
  /** What else is to be done with an answer, the later ones too. */
  take?: (answer: Answer) => unknown
}

/**
 * What the back end answers to one question. Each answer belongs to the request that asked: one that a newer question has
 * overtaken is dropped. What has been shown stays until the next answer has come, also when that fails.
 */
export class SingleAnswer<Answer, Question = unknown, Manner = object> {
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
  private run = 0
  private latest: Promise<void> = Promise.resolve()

  constructor(private readonly reading: Reading<Answer, Question, Manner>) {}

  private get question(): Question | null {
    return this.reading.by ? this.reading.by() : ({} as Question)
  }

  /** What is shown does not, or not yet, answer what is asked now. */
  get isOutdated(): boolean {
    return this.isLoaded && writeJson(this.askedBy) !== writeJson(this.question)
  }

  /** Answers false when it failed. One that is overtaken by the next ends with that. */
  read = (manner: Manner = {} as Manner): Promise<boolean> => {
    this.latest = this.readNow(++this.run, manner)
    return this.settled()
  }

  /** Waits for what is being read, and answers whether the last try has brought an answer. */
  settled = async (): Promise<boolean> => {
    let awaited: Promise<void>
    do {
      awaited = this.latest
      await awaited
    } while (awaited !== this.latest)
    return this.status !== 'failed'
  }

  /** Forgets the answer; one still on its way is dropped. */
  clear() {
    this.run++
    this.value = null
    this.askedBy = null
    this.isLoaded = false
    this.status = 'idle'
  }

  private async readNow(run: number, manner: Manner) {
    const { question } = this
    if (question === null) return this.clear()
    this.status = 'reading'
    const { succeeded, result, msg } = await this.reading.ask(question, manner)
    if (run !== this.run) return
    this.status = succeeded ? 'idle' : 'failed'
    this.failure = succeeded ? null : msg
    if (!succeeded) return
    this.value = result
    this.askedBy = question
    this.isLoaded = true
    if (result !== null) this.reading.take?.(result)
  }
}
