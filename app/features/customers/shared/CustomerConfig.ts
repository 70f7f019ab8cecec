import type { BaseController } from '../../../core/BaseController'
import { loading } from '../../../core/loading'
import { CustomerConfigEntity } from '../../../records/customerOptions'
import { showPickerModal } from '../../../ui/sheets/showPickerModal'
import { type TypeLevel, typeLevelsOf } from './TypeLevel'

/** The choices that the back end offers for customers. */
export class CustomerConfig {
  private latest: Promise<CustomerConfigEntity | null> | null = null

  constructor(private readonly controller: BaseController) {}

  load() {
    this.latest = this.controller
      .getRequest(CustomerConfigEntity, '/appapi/agentClient/config', { showLoadAnimation: false })
      .then(({ result }) => result)
    return this.latest
  }

  /** Waits for choices that are still on their way, and asks once more for those that did not come. */
  async choose(options: keyof CustomerConfigEntity): Promise<TypeLevel | undefined> {
    const config = (await loading.during(this.latest ?? this.load())) ?? (await loading.during(this.load()))
    const choices = typeLevelsOf(config?.[options])
    return choices.length ? showPickerModal(choices, { selectPickerType: 'intendedCustomers' }) : undefined
  }
}
