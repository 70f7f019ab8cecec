import type { ChosenAnswer } from '../../../core/answers/ChosenAnswer'
import type { CardContent, CardData, Chip, Owner } from './CardData'

/** A card of a board: the user's choice, and the figures that belong to it. */
export class BoardCard<Choice = any, Answer = any> {
  readonly answer: ChosenAnswer<Answer, Choice>

  constructor(
    readonly data: CardData<Choice, Answer>,
    owner: Owner,
  ) {
    const { start, complete } = data.choosing
    this.answer = owner.chosenAnswerOf(data.answer, data.path, {
      method: data.method,
      start,
      complete: complete && ((choice, manner) => complete(choice, owner, manner)),
      by: (choice) => {
        const params = data.params(choice)
        return params && { ...params, agentTenantType: owner.agentTenantType }
      },
      isReadLater: true,
    })
  }

  get content(): CardContent {
    return this.data.content(this.answer.value)
  }

  /** True if the response has no figures. */
  get isEmpty() {
    const { figures, bars, parts } = this.content
    return this.answer.isLoaded && !figures?.length && !bars?.length && !parts?.length
  }

  choose = async (chip: Chip<Choice>) => {
    const choice = await chip.choose(this.answer.choice)
    if (choice !== undefined) await this.answer.choose(choice)
  }
}
