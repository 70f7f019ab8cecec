import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { createTopRouteCheck, pushNamed } from '../../../core/pages/navigator'
import type { Conversation } from '../../../platform/chat'
import { type GroupUserListData, GroupUserListEntity } from '../../../records/chatMembers'
import { list } from '../../../records/mapping'
import { membersPath } from './membersPath'

interface OpenedGroup {
  selectedConversation: Conversation
  groupName?: string
}

/** Members of a service group by category, with links to its messages, pictures and remark. */
export class GroupManageController extends BaseController<OpenedGroup> {
  private readonly groupId = this.args.selectedConversation.groupID ?? ''
  readonly categories = this.remoteValue(list(GroupUserListEntity), membersPath(this.groupId), {
    onLoaded: ([firstCategory]) => {
      this.remark = firstCategory?.remark ?? ''
    },
  })
  @observable accessor remark = ''

  openRecords = () => {
    const { selectedConversation, groupName } = this.args
    void pushNamed('/chatRecordSearch', { args: { selectedConversation, groupName } })
  }

  openPictures = () => void pushNamed('/chatRecordBrowser', { args: this.args.selectedConversation, preventDuplicates: false })
  openMember = ({ userId }: GroupUserListData) => void pushNamed('/customerDetails', { args: { userID: userId, groupID: this.groupId } })

  editRemark = async () => {
    const isOnTop = createTopRouteCheck()
    if (!(await this.categories.load()) || !isOnTop()) return // a colleague may have changed the remark
    const { faceUrl } = this.args.selectedConversation
    const newRemark = await pushNamed<string>('/groupRemark', { args: { groupId: this.groupId, remark: this.remark, faceUrl } })
    if (newRemark !== undefined) this.remark = newRemark
  }
}
