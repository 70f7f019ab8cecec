import { BaseController } from '../../../core/BaseController'
import { id } from '../../../records/mapping'
import { NoticeEntity } from '../../../records/notices'
import { NoticeRead } from './NoticeRead'

/** The page is opened with the notice's id. */
export class AnnouncementDetailController extends BaseController {
  private readonly id = id.fromJson(this.args)
  readonly notice = this.remoteValue(NoticeEntity, `/appapi/notice/getDetails/${this.id}`, {
    onLoaded: () => this.id !== null && NoticeRead.fire(this.id),
  })
}
