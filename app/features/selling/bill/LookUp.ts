import { compareStructural, reaction } from 'mobx'
import { type Reading, SingleAnswer } from '../../../core/answers/SingleAnswer'
import type { BaseController } from '../../../core/BaseController'
import { refuse } from '../../../core/pages/toast'
import { wait } from '../../../platform/wait'

interface LookUpOptions<Question, Answer> extends Reading<Answer, Question, unknown> {
  by: () => Question | null
  /** Delay before each request, so that typing does not send one per letter. */
  pauseMs?: number
}

/** A value from the back end that depends on fields of a form. It is reloaded when those change. */
export class LookUp<Question, Answer> extends SingleAnswer<Answer, Question> {
  private readonly pauseMs: number

  constructor(controller: BaseController<any>, { pauseMs = 0, ...reading }: LookUpOptions<Question, Answer>) {
    super(reading)
    this.pauseMs = pauseMs
    controller.withPage(this, { isReadLater: true })
    controller.untilClosed(reaction(reading.by, () => void this.read(), { equals: compareStructural, fireImmediately: true }))
  }

  /** Null if the fields have changed since the value was loaded. */
  get answer(): Answer | null {
    return this.isOutdated ? null : this.value
  }

  /** True if `answer` was loaded for the current fields. False if there was nothing to request. */
  get isAnswered() {
    return !this.isOutdated && this.askedBy !== null
  }

  protected override async readNow(run: number, manner: unknown) {
    if (this.pauseMs) {
      this.status = 'reading'
      await wait(this.pauseMs)
    }
    if (run === this.run) await super.readNow(run, manner)
  }

  /** Waits for the current value, and retries a failed request. Resolves to whether there is a value. */
  obtain = async (): Promise<boolean> => (await this.hasCome()) || this.read()

  /** Like `obtain`, but shows why it has failed. */
  obtainOrTell = async (): Promise<boolean> => (await this.obtain()) || refuse(this.failure || '请求失败')
}
