import { BaseController } from '../../../core/BaseController'
import { MyCarmineEntity } from '../../../records/digitalHumanAccount'

export class MyCarmineController extends BaseController {
  readonly codes = this.pagesOf(MyCarmineEntity, '/appapi/humanCardRecord/getMyCardRecord')
}
