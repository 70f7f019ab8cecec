import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { id } from '../../../records/mapping'
import { NoticeEntity } from '../../../records/notices'
import { NoticeRead } from './NoticeRead'

/** Is opened with the notice's id. */
export class AnnouncementDetailController extends BaseController {
  @observable accessor notice: NoticeEntity | null = null

  override onInit() {
    this.readPage(this.getNoticeDetail)
  }

  getNoticeDetail = async () => {
    const noticeId = id.fromJson(this.args)
    const { result } = await this.postRequest(NoticeEntity, `/appapi/notice/getDetails/${noticeId}`)
    this.notice = result
    if (result && noticeId !== null) NoticeRead.fire(noticeId)
  }
}
