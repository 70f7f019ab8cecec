import type { BaseController } from '../../../core/BaseController'
import { loading } from '../../../core/pages/loading'
import { watchPlace } from '../../../core/pages/navigator'
import { CustomerConfigEntity } from '../../../records/customerOptions'
import { chooseTypeLevel } from './chooseTypeLevel'
import { type TypeLevel, typeLevelsOf } from './TypeLevel'

/** The choices that the back end offers for customers. */
export class CustomerConfig {
  private latest: CustomerConfigEntity | null = null

  constructor(private readonly controller: BaseController) {}

  async load() {
    const options = { showLoadAnimation: false }
    this.latest = (await this.controller.getRequest(CustomerConfigEntity, '/appapi/agentClient/config', options)).result ?? this.latest
  }

  /** Choices that have not come are asked for once more. */
  async choose(options: keyof CustomerConfigEntity): Promise<TypeLevel | undefined> {
    const isHere = watchPlace()
    if (!this.latest) await loading.during(this.load())
    if (!isHere()) return
    return chooseTypeLevel(typeLevelsOf(this.latest?.[options]))
  }
}
