import { observable, observableRef } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { pushNamed } from '../../../core/pages/navigator'
import type { Conversation } from '../../../platform/chat'
import { type GroupUserListData, GroupUserListEntity } from '../../../records/chatMembers'
import { list } from '../../../records/mapping'

interface OpenedGroup {
  selectedConversation: Conversation
  groupName?: string
}

/** The members of a service group by category, and the ways to what else there is of it. */
export class GroupManageController extends BaseController<OpenedGroup> {
  /** null until they have come. */
  @observableRef accessor groupUserList: GroupUserListEntity[] | null = null
  @observable accessor remark = ''
  private readonly groupId = this.args.selectedConversation.groupID ?? ''

  override onInit() {
    this.readPage(this.getGroupUserList)
  }

  getGroupUserList = async () => {
    const { result } = await this.postRequest(list(GroupUserListEntity), `/appapi/chatGroup/groupUser/${encodeURIComponent(this.groupId)}`)
    if (!result) return
    this.groupUserList = result
    this.remark = result[0]?.remark ?? ''
  }

  openRecords = () => {
    const { selectedConversation, groupName } = this.args
    void pushNamed('/chatRecordSearch', { args: { selectedConversation, groupName } })
  }

  openPictures = () => void pushNamed('/chatRecordBrowser', { args: this.args.selectedConversation, preventDuplicates: false })
  openMember = ({ userId }: GroupUserListData) => void pushNamed('/customerDetails', { args: { userID: userId, groupID: this.groupId } })

  editRemark = async () => {
    const { faceUrl } = this.args.selectedConversation
    const written = await pushNamed<string>('/groupRemark', { args: { groupId: this.groupId, remark: this.remark, faceUrl } })
    if (written !== undefined) this.remark = written
  }
}
