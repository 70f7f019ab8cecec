import type { SingleAnswer } from '../../core/answers/SingleAnswer'
import { type BaseController, type Manner, quietly } from '../../core/BaseController'
import { watchPlace } from '../../core/pages/navigator'
import { BillDictEntity } from '../../records/configuration'
import { type Kind, list } from '../../records/mapping'

interface OfferedOptions {
  /** "get" when left out. */
  method?: 'get' | 'post'
  params?: object
}

/** Options from the back end that the user chooses from. They are loaded in advance, and again at the tap if that failed. */
export class Offered<Answer> {
  private readonly source: SingleAnswer<Answer, object, Manner>

  constructor(controller: BaseController<any>, kind: Kind<Answer>, path: string, { method = 'get', params }: OfferedOptions = {}) {
    this.source = controller.answerOf(kind, path, { method, by: params && (() => params), isReadLater: true })
  }

  get answer() {
    return this.source.value
  }

  readAhead = () => this.source.read(quietly)

  /** Resolves to the options, or to undefined if loading failed or the user has opened or left a page meanwhile. */
  async get(): Promise<Answer | undefined> {
    const isHere = watchPlace()
    if (isNothing(this.answer)) await this.source.read()
    return isHere() ? (this.answer ?? undefined) : undefined
  }

  /** Lets the user choose from the options: `caseTypes.choose((types) => showPickerModal(types, { label: 'dictLabel' }))`. */
  async choose<Choice>(show: (answer: Answer) => Promise<Choice | undefined> | undefined): Promise<Choice | undefined> {
    const answer = await this.get()
    return answer === undefined ? undefined : show(answer)
  }
}

const isNothing = (answer: unknown) => answer === null || (Array.isArray(answer) && answer.length === 0)

/** The entries of one of the back end's dictionaries: `offeredDictionary(this, 'case_type')`. */
export const offeredDictionary = (controller: BaseController<any>, dictType: string) =>
  new Offered(controller, list(BillDictEntity), '/appapi/dict/type/list', { params: { dictType } })
