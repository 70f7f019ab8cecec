import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { CommonRequest } from '../../../core/CommonRequest'
import { pushNamed } from '../../../core/pages/navigator'
import type { AiServiceEntity } from '../../../records/digitalHuman'

const voices = '3'

/** Opened with the type of the services: "1" clones figures, "3" voices. */
export class SelectServiceController extends BaseController<string> {
  @observable accessor services: AiServiceEntity[] | null = null
  readonly isForVoices = this.args === voices

  override onInit() {
    this.readPage(this.getServices)
  }

  getServices = async () => {
    this.services = await CommonRequest.getPlatformService(this.args)
    this.state = this.services ? 'SUCCESS' : 'ERROR'
  }

  clone = (service: AiServiceEntity) => void pushNamed(this.isForVoices ? '/voiceClone' : '/createClone', { args: service })
}
