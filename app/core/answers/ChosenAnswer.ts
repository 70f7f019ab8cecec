import { observableRef } from 'mobx'
import type { BaseResponse } from '../requests/BaseResponse'
import { type Reading, SingleAnswer } from './SingleAnswer'

export interface Choosing<Choice, Question, Manner> {
  /** What is asked for as long as the user has not chosen. */
  start: () => Choice
  /** Adds what the choice can't be asked for without, where it lacks that. */
  complete?: (choice: Choice, manner: Manner) => Promise<BaseResponse<Choice>> | undefined
  /** Null where the choice leaves nothing to ask for. */
  by: (choice: Choice) => Question | null
}

/** An answer to what the user chooses. A choice that fails counts for nothing: the one whose answer is shown stands again. */
export class ChosenAnswer<Answer, Choice, Question = any, Manner = any> extends SingleAnswer<Answer, Question, Manner> {
  @observableRef accessor choice: Choice
  /** What the value is of; null before the first answer. */
  @observableRef accessor shown: Choice | null = null
  /** The choice is the user's own, and the shown one was. */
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
