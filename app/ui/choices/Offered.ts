import { observableRef } from 'mobx'
import { type BaseController, type Manner, quietly } from '../../core/BaseController'
import { watchPlace } from '../../core/pages/navigator'
import { BillDictEntity } from '../../records/configuration'
import { type Kind, list } from '../../records/mapping'

interface OfferedOptions {
  /** "get" when left out. */
  method?: 'get' | 'post'
  params?: object
}

/** What the back end offers to choose from. It is read ahead, and once more at the tap where it has not come. */
export class Offered<Answer> {
  @observableRef accessor answer: Answer | null = null
  private readonly read: (options?: Manner) => Promise<{ result: Answer | null }>

  constructor(controller: BaseController<any>, kind: Kind<Answer>, path: string, { method = 'get', params }: OfferedOptions = {}) {
    this.read = (options) =>
      method === 'get'
        ? controller.getRequest(kind, path, { params, ...options })
        : controller.postRequest(kind, path, { params, ...options })
  }

  readAhead = async () => {
    const { result } = await this.read(quietly)
    if (result !== null) this.answer = result
  }

  /** What is offered; nothing when it can't be had, or when the user has gone elsewhere meanwhile. */
  async get(): Promise<Answer | undefined> {
    const isHere = watchPlace()
    if (isNothing(this.answer)) this.answer = (await this.read()).result
    return isNothing(this.answer) || !isHere() ? undefined : this.answer!
  }

  /** Lets the user choose from it: `caseTypes.choose((types) => showPickerModal(types, { selectPickerType: 'productLine' }))`. */
  async choose<Choice>(show: (answer: Answer) => Promise<Choice | undefined> | undefined): Promise<Choice | undefined> {
    const answer = await this.get()
    return answer === undefined ? undefined : show(answer)
  }
}

const isNothing = (answer: unknown) => answer === null || (Array.isArray(answer) && answer.length === 0)

/** The entries of one of the back end's dictionaries: `offeredDictionary(this, 'case_type')`. */
export const offeredDictionary = (controller: BaseController<any>, dictType: string) =>
  new Offered(controller, list(BillDictEntity), '/appapi/dict/type/list', { params: { dictType } })
