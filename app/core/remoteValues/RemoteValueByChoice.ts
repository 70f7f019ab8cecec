import { observableRef } from 'mobx'
import type { BaseResponse } from '../requests/BaseResponse'
import { RemoteValue, type RemoteValueOptions } from './RemoteValue'

export interface ByChoiceOptions<Choice, Params, Visibility> {
  /** The choice until the user makes one. */
  getInitialChoice: () => Choice
  /** Loads data that the request needs but the choice lacks. Returns undefined if nothing is missing. */
  completeChoice?: (choice: Choice, visibility: Visibility) => Promise<BaseResponse<Choice>> | undefined
  /** The request parameters, or null if there is nothing to request. */
  getParams: (choice: Choice) => Params | null
}

/** A value that depends on the user's choice. If loading it fails, `choice` returns to the one whose value is shown. */
export class RemoteValueByChoice<Data, Choice, Params = any, Visibility = any> extends RemoteValue<Data, Params, Visibility> {
  @observableRef accessor choice: Choice
  /** The choice that `value` belongs to; null before the first response. */
  @observableRef accessor loadedChoice: Choice | null = null
  /** Whether `choice` and `loadedChoice` were chosen by the user. Until the user chooses, each load calls `getInitialChoice` again. */
  private isChoiceByUser = false
  private isLoadedChoiceByUser = false

  constructor(
    private readonly choiceOptions: ByChoiceOptions<Choice, Params, Visibility>,
    request: RemoteValueOptions<Data, Params, Visibility>['request'],
  ) {
    super({ getParams: () => choiceOptions.getParams(this.choice), request })
    this.choice = choiceOptions.getInitialChoice()
  }

  choose = (choice: Choice) => {
    this.choice = choice
    this.isChoiceByUser = true
    return this.load()
  }

  protected override async loadNow(loadId: number, visibility: Visibility) {
    const { getInitialChoice, completeChoice } = this.choiceOptions
    const requestedChoice = this.isChoiceByUser ? this.choice : getInitialChoice()
    this.status = 'reading'
    const response = await completeChoice?.(requestedChoice, visibility)
    if (loadId !== this.loadId) return
    if (response && !response.succeeded) return this.fail(response.msg)
    this.choice = response ? response.result! : requestedChoice
    await super.loadNow(loadId, visibility)
  }

  protected override setValue(params: Params | null, value: Data | null) {
    this.loadedChoice = this.choice
    this.isLoadedChoiceByUser = this.isChoiceByUser
    super.setValue(params, value)
  }

  protected override fail(message: string | null) {
    super.fail(message)
    if (this.loadedChoice === null) return
    this.choice = this.loadedChoice
    this.isChoiceByUser = this.isLoadedChoiceByUser
  }
}
