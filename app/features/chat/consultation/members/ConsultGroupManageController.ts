import { observable, observableRef, reaction } from 'mobx'
import type { MemberFacts } from '../../../../chat-kit/group/GroupHost'
import { groups } from '../../../../chat-kit/models/groups'
import { StorageManager } from '../../../../core/account/StorageManager'
import { BaseController, inBackground } from '../../../../core/BaseController'
import { pushNamed, watchPlace } from '../../../../core/pages/navigator'
import { type Conversation, type Member, Role } from '../../../../platform/chat'
import { ConsultImUserEntity } from '../../../../records/chatMembers'
import { any, list } from '../../../../records/mapping'
import { SingleChatUserEntity } from '../../../../records/user'
import { showSingChatDialog } from '../../../../ui/dialogs/showSingChatDialog'
import { openPrivateChat } from '../../shared/openConversation'
import { memberToMeet } from '../memberToMeet'
import { memberFacts } from './memberFacts'

/** The members of an internal group. What the kit has changed in the chat service is told to the back end. */
export class ConsultGroupManageController extends BaseController<{ selectedConversation: Conversation }> {
  readonly groupID = this.args.selectedConversation.groupID ?? ''
  @observableRef accessor memberRows: MemberFacts[] = []
  /** What the user is in the group, as the back end has it: "Owner", "Admin" or neither. */
  @observable accessor currentUserRole: string | null = null
  /** What somebody else has made the user since. The back end can be the last to hear of it. */
  @observable private accessor risenTo: Role = Role.none
  private telling: Promise<unknown> = Promise.resolve()

  override onInit() {
    this.readPage(this.getMemberList)
    const follow = (role: Role = Role.none, before: Role = role) => {
      this.risenTo = role > before ? role : Role.none
    }
    this.untilClosed(reaction(() => groups.of(this.groupID).groupInfo?.role, follow))
  }

  get isOwner() {
    return this.currentUserRole === 'Owner' || this.risenTo === Role.owner
  }

  get isLeading() {
    return this.isOwner || this.currentUserRole === 'Admin' || this.risenTo === Role.administrator
  }

  addMembers = async (memberList: Member[]) => {
    const args = { pullPeople: true, groupId: this.groupID, memberList }
    if (await pushNamed('/selectPerson', { args })) void this.getMemberList()
  }

  meetMember = async (userID: string) => {
    const isHere = watchPlace() // the page, or the whole list of members over it
    const member = await memberToMeet(userID)
    if (!member || !isHere()) return
    const { nickName, faceUrl: avatar } = member
    if (await showSingChatDialog(SingleChatUserEntity.create({ nickName, avatar }))) void openPrivateChat(member)
  }

  removeGroupUser = (userImNos: string[]) => this.tell('imChatGroupUser/remove', { userImNos })
  muteAll = (isMuted: boolean) => this.tell(`imChatGroupUser/${isMuted ? 'muted' : 'cancelMuted'}`, { userImNos: null, mutedWay: '1' })
  mutedMember = (userID: string) => this.tell('imChatGroupUser/muted', { userImNos: [userID], mutedWay: null })
  cancelMutedMember = (userID: string) => this.tell('imChatGroupUser/cancelMuted', { userImNos: [userID], mutedWay: null })
  setAdmin = (userID: string, isAdmin: boolean) =>
    this.tell(`imChatGroupUser/${isAdmin ? 'setAdmin' : 'cancelAdmin'}`, { userImNos: [userID] })
  updateGroupName = (groupName: string) => this.tell('imChatGroup/updateName', { groupName })

  /** Whoever hands the group over no longer leads it. */
  transferGroupOwner = async (userID: string) => {
    await this.tell('imChatGroupUser/transferGroupOwner', { userImNos: [userID] })
    void this.getMemberList()
  }

  dissolveGroup = () => {
    this.tell(`imChatGroup/dissolve/${encodeURIComponent(this.groupID)}`)
    this.complete()
  }

  private getMemberList = async () => {
    const params = { groupId: this.groupID }
    const { result } = await this.getRequest(list(ConsultImUserEntity), '/appapi/imChatGroupUser/getMemberList/', { params })
    if (!result) return
    const own = StorageManager.userLoginEntity?.imUserId
    this.memberRows = result.map(memberFacts)
    this.currentUserRole = result.find(({ userImNo }) => userImNo === own)?.memberRoleKey ?? null
  }

  /** One after the other, so that the back end keeps what was changed last. */
  private tell(path: string, changes?: object) {
    const params = changes && { groupImNo: this.groupID, ...changes }
    this.telling = this.telling.then(() => this.change(any, `/appapi/${path}`, { params, ...inBackground }))
    return this.telling
  }
}
