import { BaseController, quietly } from '../../core/BaseController'
import { PagedList } from '../../core/lists/PagedList'
import { list } from '../../records/mapping'
import { SystemNotifyEntity } from '../../records/messages'

export class SystemNotifyController extends BaseController {
  readonly notifications = new PagedList<SystemNotifyEntity>(20, ({ pageNum, pageSize }) =>
    this.getRequest(list(SystemNotifyEntity), '/appapi/notifying/appNotifyingList', {
      params: { pageNum, pageSize },
      ...quietly,
    }),
  )

  override onInit() {
    void this.waitFor(this.notifications.reload())
  }
}
