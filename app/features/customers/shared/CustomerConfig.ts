import type { BaseController } from '../../../core/BaseController'
import { CustomerConfigEntity } from '../../../records/customerOptions'
import { RemoteOptions } from '../../../ui/choices/RemoteOptions'
import { chooseTypeLevel } from './chooseTypeLevel'
import { type TypeLevel, typeLevelsOf } from './TypeLevel'

/** The choices that the back end offers for customers. */
export class CustomerConfig {
  private readonly config: RemoteOptions<CustomerConfigEntity>
  readonly preload: () => void

  constructor(controller: BaseController) {
    this.config = new RemoteOptions(controller, CustomerConfigEntity, '/appapi/agentClient/config')
    this.preload = () => void this.config.preload()
  }

  choose = (options: keyof CustomerConfigEntity): Promise<TypeLevel | undefined> =>
    this.config.choose((config) => chooseTypeLevel(typeLevelsOf(config[options])))
}
