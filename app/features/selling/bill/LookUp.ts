import { compareStructural, observable, observableRef, reaction } from 'mobx'
import type { BaseController } from '../../../core/BaseController'
import { refuse } from '../../../core/pages/toast'
import type { BaseResponse } from '../../../core/requests/BaseResponse'
import { app } from '../../../platform/app'
import { wait } from '../../../platform/wait'

interface LookUpOptions<Question, Answer> {
  /** What is asked about; null while there is nothing to ask. */
  about: () => Question | null
  ask: (question: Question) => Promise<BaseResponse<Answer>>
  take?: (answer: Answer) => void
  /** Whoever is still typing is not asked for at each letter. */
  pauseMs?: number
}

/**
 * What the back end has to say to something in a form. It is asked anew when that changes, and an answer to what stood there
 * before is dropped.
 */
export class LookUp<Question, Answer> {
  @observableRef accessor answer: Answer | null = null
  @observable accessor status: 'nothingAsked' | 'asking' | 'answered' | 'failed' = 'nothingAsked'
  private failure = ''
  private asking: Promise<void> = Promise.resolve()
  private run = 0

  constructor(
    controller: BaseController<any>,
    private readonly options: LookUpOptions<Question, Answer>,
  ) {
    const { about, pauseMs = 0 } = options
    const follow = () => void this.askAgain(pauseMs)
    controller.untilClosed(reaction(about, follow, { equals: compareStructural, fireImmediately: true }))
    controller.untilClosed(app.onOnline((isOnline) => isOnline && this.status === 'failed' && void this.askAgain()))
  }

  /** Asks now, and what has failed once more. */
  askAgain = (pauseMs = 0): Promise<void> => {
    this.asking = this.askAfter(pauseMs)
    return this.asking
  }

  private async askAfter(pauseMs: number) {
    const run = ++this.run
    const question = this.options.about()
    this.answer = null
    this.status = question === null ? 'nothingAsked' : 'asking'
    if (question === null) return
    if (pauseMs) await wait(pauseMs)
    if (run !== this.run) return
    const { succeeded, result, msg } = await this.options.ask(question)
    if (run !== this.run) return
    if (result !== null) this.options.take?.(result)
    this.answer = result
    this.failure = msg ?? ''
    this.status = succeeded ? 'answered' : 'failed'
  }

  /** Waits for the answer to what stands there now, and answers whether it has come. */
  settle = async (): Promise<boolean> => {
    if (this.status === 'failed') void this.askAgain()
    let awaited: Promise<void>
    do {
      awaited = this.asking
      await awaited
    } while (awaited !== this.asking)
    return this.status !== 'failed'
  }

  /** The same, and tells the user why it has not. */
  isSettled = async (): Promise<boolean> => (await this.settle()) || refuse(this.failure || '请求失败')
}
