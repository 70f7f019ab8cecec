import { compareStructural, reaction } from 'mobx'
import { type Reading, SingleAnswer } from '../../../core/answers/SingleAnswer'
import type { BaseController } from '../../../core/BaseController'
import { refuse } from '../../../core/pages/toast'
import { wait } from '../../../platform/wait'

interface LookUpOptions<Question, Answer> extends Reading<Answer, Question, unknown> {
  by: () => Question | null
  /** Whoever is still typing is not asked for at each letter. */
  pauseMs?: number
}

/** What the back end has to say to something in a form. It is asked anew when that changes. */
export class LookUp<Question, Answer> extends SingleAnswer<Answer, Question> {
  private readonly pauseMs: number

  constructor(controller: BaseController<any>, { pauseMs = 0, ...reading }: LookUpOptions<Question, Answer>) {
    super(reading)
    this.pauseMs = pauseMs
    controller.withPage(this, { isReadLater: true })
    controller.untilClosed(reaction(reading.by, () => void this.read(), { equals: compareStructural, fireImmediately: true }))
  }

  /** Nothing while the form asks something else. */
  get answer(): Answer | null {
    return this.isOutdated ? null : this.value
  }

  /** The back end has answered to what stands there, and not only to an empty field. */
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

  /** Waits for the answer to what stands there now, asks once more where it has failed, and answers whether it has come. */
  obtain = async (): Promise<boolean> => (await this.hasCome()) || this.read()

  /** The same, and tells the user why it has not. */
  obtainOrTell = async (): Promise<boolean> => (await this.obtain()) || refuse(this.failure || '请求失败')
}
