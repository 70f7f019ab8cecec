import { type BaseController, quietly, type RequestVisibility } from '../../core/BaseController'
import { createTopRouteCheck } from '../../core/pages/navigator'
import type { RemoteValue } from '../../core/remoteValues/RemoteValue'
import { BillDictEntity } from '../../records/configuration'
import { list, type Schema } from '../../records/mapping'

interface OptionsRequest {
  /** Default: "get". */
  method?: 'get' | 'post'
  params?: object
}

/** Options from the back end that the user chooses from. If `preload` has not loaded them, `get` does. */
export class RemoteOptions<Data> {
  private readonly source: RemoteValue<Data, object, RequestVisibility>

  constructor(controller: BaseController<any>, schema: Schema<Data>, path: string, { method = 'get', params }: OptionsRequest = {}) {
    this.source = controller.remoteValue(schema, path, { method, getParams: params && (() => params), isManual: true })
  }

  get value() {
    return this.source.value
  }

  preload = () => this.source.load(quietly)

  /** Resolves to the options, or to undefined if loading failed or the user has opened or left a page meanwhile. */
  async get(): Promise<Data | undefined> {
    const isOnTop = createTopRouteCheck()
    if (isNothing(this.value)) await this.source.load()
    return isOnTop() ? (this.value ?? undefined) : undefined
  }

  /** Lets the user choose from the options: `caseTypes.choose((types) => showPickerModal(types, { label: 'dictLabel' }))`. */
  async choose<Choice>(chooseFrom: (data: Data) => Promise<Choice | undefined> | undefined): Promise<Choice | undefined> {
    const options = await this.get()
    return options === undefined ? undefined : chooseFrom(options)
  }
}

const isNothing = (options: unknown) => options === null || (Array.isArray(options) && options.length === 0)

/** The entries of one of the back end's dictionaries: `dictionaryOptions(this, 'case_type')`. */
export const dictionaryOptions = (controller: BaseController<any>, dictType: string) =>
  new RemoteOptions(controller, list(BillDictEntity), '/appapi/dict/type/list', { params: { dictType } })
