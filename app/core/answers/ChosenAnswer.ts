import { observableRef } from 'mobx'
import type { BaseResponse } from '../requests/BaseResponse'
import { type Reading, SingleAnswer } from './SingleAnswer'

export interface Choosing<Choice, Question, Manner> {
  /** The choice until the user makes one. */
  start: () => Choice
  /** Loads parts that the choice lacks but the request needs. Returns undefined if nothing is missing. */
  complete?: (choice: Choice, manner: Manner) => Promise<BaseResponse<Choice>> | undefined
  /** The request parameters, or null if there is nothing to request. */
  by: (choice: Choice) => Question | null
}

/** A value that depends on the user's choice. If loading it fails, `choice` returns to the one whose value is shown. */
export class ChosenAnswer<Answer, Choice, Question = any, Manner = any> extends SingleAnswer<Answer, Question, Manner> {
  @observableRef accessor choice: Choice
  /** The choice that `value` belongs to; null before the first response. */
  @observableRef accessor shown: Choice | null = null
  /** Whether `choice` and `shown` were made by the user. If not, each read begins with `start()` again. */
  private isOwn = false
  private wasOwn = false

  constructor(
    private readonly choosing: Choosing<Choice, Question, Manner>,
    ask: Reading<Answer, Question, Manner>['ask'],
  ) {
    super({ by: () => choosing.by(this.choice), ask })
    this.choice = choosing.start()
  }

  choose = (choice: Choice) => {
    this.choice = choice
    this.isOwn = true
    return this.read()
  }

  protected override async readNow(run: number, manner: Manner) {
    const { start, complete } = this.choosing
    const wanted = this.isOwn ? this.choice : start()
    this.status = 'reading'
    const whole = await complete?.(wanted, manner)
    if (run !== this.run) return
    if (whole && !whole.succeeded) return this.fail(whole.msg)
    this.choice = whole ? whole.result! : wanted
    await super.readNow(run, manner)
  }

  protected override keep(question: Question | null, value: Answer | null) {
    this.shown = this.choice
    this.wasOwn = this.isOwn
    super.keep(question, value)
  }

  protected override fail(why: string | null) {
    super.fail(why)
    if (this.shown === null) return
    this.choice = this.shown
    this.isOwn = this.wasOwn
  }
}
