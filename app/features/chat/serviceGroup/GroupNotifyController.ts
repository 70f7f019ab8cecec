import { observableRef } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { list, text } from '../../../records/mapping'

/** Is opened with the id of a group. */
export class GroupNotifyController extends BaseController<string | undefined> {
  /** null until they have come. */
  @observableRef accessor announcementList: string[] | null = null

  override onInit() {
    void this.getGroupAnnouncementList()
  }

  getGroupAnnouncementList = async () => {
    const path = `/appapi/chatGroup/announcementList/${encodeURIComponent(this.args ?? '')}`
    const { result } = await this.postRequest(list(text), path)
    if (result) this.announcementList = result
  }
}
