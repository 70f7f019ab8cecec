import type { BaseController } from '../../../core/BaseController'
import { CustomerConfigEntity } from '../../../records/customerOptions'
import { Offered } from '../../../ui/choices/Offered'
import { chooseTypeLevel } from './chooseTypeLevel'
import { type TypeLevel, typeLevelsOf } from './TypeLevel'

/** The choices that the back end offers for customers. */
export class CustomerConfig {
  private readonly config: Offered<CustomerConfigEntity>
  readonly readAhead: () => void

  constructor(controller: BaseController) {
    this.config = new Offered(controller, CustomerConfigEntity, '/appapi/agentClient/config')
    this.readAhead = () => void this.config.readAhead()
  }

  choose = (options: keyof CustomerConfigEntity): Promise<TypeLevel | undefined> =>
    this.config.choose((config) => chooseTypeLevel(typeLevelsOf(config[options])))
}
