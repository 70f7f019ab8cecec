import { observable, observableRef } from 'mobx'
import type { Manner } from '../../../core/BaseController'
import type { CardContent, CardData, Chip, Owner } from './CardData'

/** The figures on a card are one answer, and its own question is named above them. */
export class BoardCard<Choice = any, Answer = any> {
  @observableRef accessor choice: Choice
  @observable private accessor hasFailed = false
  @observableRef private accessor shown: { choice: Choice; question: string; answer: Answer | null } | null = null
  /** A card that the user has left as it was begins with today, also on the next day. */
  private hasChosen = false
  private lastAsked = 0

  constructor(
    readonly data: CardData<Choice, Answer>,
    private readonly owner: Owner,
  ) {
    this.choice = data.choosing.start()
  }

  private get question() {
    return JSON.stringify([this.owner.agentTenantType, this.data.params(this.choice)])
  }

  /** What is shown is not, or not yet, what has been asked for. */
  get isOutdated() {
    return this.shown?.question !== this.question
  }

  get canTryAgain() {
    return this.hasFailed && this.isOutdated
  }

  get content(): CardContent {
    return this.data.content(this.shown?.answer ?? null)
  }

  /** There is an answer, and nothing in it. */
  get isEmpty() {
    const { figures, bars, parts } = this.content
    return this.shown !== null && !figures?.length && !bars?.length && !parts?.length
  }

  choose = async (chip: Chip<Choice>) => {
    const choice = await chip.choose(this.choice)
    if (choice === undefined) return
    this.choice = choice
    this.hasChosen = true
    await this.load()
  }

  /** Answers false when it failed. An answer that a newer question has overtaken is dropped. */
  load = async (options: Manner = {}): Promise<boolean> => {
    const turn = ++this.lastAsked
    const isOvertaken = () => turn !== this.lastAsked
    const { data, owner } = this
    this.hasFailed = false

    const wanted = this.hasChosen ? this.choice : data.choosing.start()
    const choice = data.choosing.complete ? await data.choosing.complete(wanted, owner, options) : wanted
    if (isOvertaken()) return true
    if (choice === undefined) return this.fail()
    this.choice = choice

    const { question } = this
    const params = data.params(choice)
    if (!params) {
      this.shown = { choice, question, answer: null }
      return true
    }
    const request = { ...options, params: { ...params, agentTenantType: owner.agentTenantType } }
    const { succeeded, result } = await (data.method === 'get'
      ? owner.getRequest(data.answer, data.path, request)
      : owner.postRequest(data.answer, data.path, request))
    if (isOvertaken()) return true
    if (!succeeded) return this.fail()
    this.shown = { choice, question, answer: result }
    return true
  }

  /** What was shown stays, under its own heading. */
  private fail() {
    if (this.shown) this.choice = this.shown.choice
    this.hasFailed = true
    return false
  }
}
