import { BaseController } from '../../../core/BaseController'
import { list, text } from '../../../records/mapping'

/** The page is opened with the id of a group. */
export class GroupNotifyController extends BaseController<string | undefined> {
  readonly announcements = this.remoteValue(list(text), `/appapi/chatGroup/announcementList/${encodeURIComponent(this.args ?? '')}`)
}
