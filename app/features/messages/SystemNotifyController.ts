import { BaseController } from '../../core/BaseController'
import { list } from '../../records/mapping'
import { SystemNotifyEntity } from '../../records/messages'

export class SystemNotifyController extends BaseController {
  readonly notifications = this.pagesOf(list(SystemNotifyEntity), '/appapi/notifying/appNotifyingList', { method: 'get', size: 20 })
}
