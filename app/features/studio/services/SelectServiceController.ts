import { BaseController } from '../../../core/BaseController'
import { pushNamed } from '../../../core/pages/navigator'
import type { AiServiceEntity } from '../../../records/digitalHuman'
import { servicesOf } from '../shared/servicesOf'

const voiceServiceType = '3'

/** Lets the user choose a service. The page is opened with the type of the services: "1" clones looks, "3" voices. */
export class SelectServiceController extends BaseController<string> {
  readonly services = servicesOf(this, this.args)
  readonly isForVoices = this.args === voiceServiceType

  clone = (service: AiServiceEntity) => void pushNamed(this.isForVoices ? '/voiceClone' : '/createClone', { args: service })
}
