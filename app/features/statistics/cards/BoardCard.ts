import type { RemoteValueByChoice } from '../../../core/remoteValues/RemoteValueByChoice'
import type { CardContent, CardData, CardOwner, Chip } from './CardData'

/** A card of a board: the user's choice, and the figures that belong to it. */
export class BoardCard<Choice = any, Data = any> {
  readonly source: RemoteValueByChoice<Data, Choice>

  constructor(
    readonly data: CardData<Choice, Data>,
    owner: CardOwner,
  ) {
    const { getInitialChoice, completeChoice } = data.filter
    this.source = owner.remoteValueByChoice(data.response, data.path, {
      method: data.method,
      getInitialChoice,
      completeChoice: completeChoice && ((choice, visibility) => completeChoice(choice, owner, visibility)),
      getParams: (choice) => {
        const params = data.params(choice)
        return params && { ...params, agentTenantType: owner.agentTenantType }
      },
      isManual: true,
    })
  }

  get content(): CardContent {
    return this.data.content(this.source.value)
  }

  /** True if the response has no figures. */
  get isEmpty() {
    const { figures, bars, parts } = this.content
    return this.source.isLoaded && !figures?.length && !bars?.length && !parts?.length
  }

  choose = async (chip: Chip<Choice>) => {
    const choice = await chip.choose(this.source.choice)
    if (choice !== undefined) await this.source.choose(choice)
  }
}
