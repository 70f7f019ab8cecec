import { type BaseController, quietly } from '../../../core/BaseController'
import { BillDictEntity } from '../../../records/configuration'
import { list } from '../../../records/mapping'
import { showPickerModal } from '../../../ui/sheets/showPickerModal'

/** What the back end keeps in a dictionary to choose from. */
export class DictionaryOptions {
  private options: BillDictEntity[] | null = null

  constructor(
    private readonly controller: BaseController<any>,
    private readonly dictType: string,
  ) {}

  /** So that they are there when the user wants to choose. */
  readAhead() {
    void this.read(quietly)
  }

  /** Lets the user choose one. Those that have not come are asked for once more. */
  async choose(title: string): Promise<BillDictEntity | undefined> {
    if (!this.options) await this.read()
    if (!this.options || !this.controller.isOnTop) return
    return showPickerModal(this.options, { selectPickerType: 'productLine', title })
  }

  private async read(options = {}) {
    const params = { dictType: this.dictType }
    const { result } = await this.controller.getRequest(list(BillDictEntity), '/appapi/dict/type/list', { params, ...options })
    if (result) this.options = result
  }
}
