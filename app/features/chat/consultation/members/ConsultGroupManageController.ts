import { computed, observable, reaction } from 'mobx'
import type { MemberFacts } from '../../../../chat-kit/group/GroupHost'
import { groups } from '../../../../chat-kit/models/groups'
import { StorageManager } from '../../../../core/account/StorageManager'
import { SingleAnswer } from '../../../../core/answers/SingleAnswer'
import { BaseController, inBackground, type Manner, quietly } from '../../../../core/BaseController'
import { pushNamed, watchPlace } from '../../../../core/pages/navigator'
import { type Conversation, type Member, Role } from '../../../../platform/chat'
import type { ConsultImUserEntity } from '../../../../records/chatMembers'
import { any } from '../../../../records/mapping'
import { SingleChatUserEntity } from '../../../../records/user'
import { groupsNamed } from '../../shared/groupsNamed'
import { openPrivateChat } from '../../shared/openConversation'
import { showSingChatDialog } from '../../shared/showSingChatDialog'
import { memberToMeet } from '../memberToMeet'
import { readMembers } from '../readMembers'
import { memberFacts } from './memberFacts'

/** The members of an internal group. What the kit has changed in the chat service is told to the back end. */
export class ConsultGroupManageController extends BaseController<{ selectedConversation: Conversation }> {
  readonly groupID = this.args.selectedConversation.groupID ?? ''
  private readonly members = this.withPage(new SingleAnswer({ ask: (_, manner: Manner) => readMembers(this, this.groupID, manner) }))
  /** What somebody else has made the user since. The back end can be the last to hear of it. */
  @observable private accessor risenTo: Role = Role.none
  private telling: Promise<unknown> = Promise.resolve()

  override onInit() {
    const follow = (role: Role = Role.none, before: Role = role) => {
      this.risenTo = role > before ? role : Role.none
    }
    this.untilClosed(reaction(() => groups.of(this.groupID).groupInfo?.role, follow))
  }

  @computed get memberRows(): MemberFacts[] {
    return this.members.value?.map(memberFacts) ?? []
  }

  /** What the user is in the group, as the back end has it: "Owner", "Admin" or neither. */
  private get role() {
    return this.members.value?.find(({ userImNo }) => userImNo === StorageManager.userLoginEntity?.imUserId)?.memberRoleKey
  }

  get isOwner() {
    return this.role === 'Owner' || this.risenTo === Role.owner
  }

  get isLeading() {
    return this.isOwner || this.role === 'Admin' || this.risenTo === Role.administrator
  }

  addMembers = async (memberList: Member[]) => {
    const args = { pullPeople: true, groupId: this.groupID, memberList }
    if (await pushNamed('/selectPerson', { args })) void this.members.read()
  }

  meetMember = async (userID: string) => {
    const isHere = watchPlace() // the page, or the whole list of members over it
    const member = await memberToMeet(userID)
    if (!member || !isHere()) return
    const { nickName, faceUrl: avatar } = member
    if (await showSingChatDialog(SingleChatUserEntity.create({ nickName, avatar }))) void openPrivateChat(member)
  }

  removeGroupUser = (userImNos: string[]) => this.tellOf(userImNos, 'remove', (member) => !member)
  mutedMember = (userID: string) => this.tellOf([userID], 'muted', (member) => member?.isGag === '1', { mutedWay: null })
  cancelMutedMember = (userID: string) => this.tellOf([userID], 'cancelMuted', (member) => member?.isGag !== '1', { mutedWay: null })
  setAdmin = (userID: string, isAdmin: boolean) =>
    this.tellOf([userID], isAdmin ? 'setAdmin' : 'cancelAdmin', (member) => (member?.memberRoleKey === 'Admin') === isAdmin)

  /** Whether all are muted, only the chat service tells: there it is done. */
  muteAll = (isMuted: boolean) =>
    this.tell(`imChatGroupUser/${isMuted ? 'muted' : 'cancelMuted'}`, async () => true, { userImNos: null, mutedWay: '1' })

  updateGroupName = (groupName: string) =>
    this.tell('imChatGroup/updateName', async () => (await groupsNamed(this, groupName, quietly))?.includes(this.groupID) ?? false, {
      groupName,
    })

  /** Whoever hands the group over no longer leads it. */
  transferGroupOwner = async (userID: string) => {
    await this.tellOf([userID], 'transferGroupOwner', (member) => member?.memberRoleKey === 'Owner')
    void this.members.read()
  }

  dissolveGroup = () => {
    const isGone = async () => {
      const { code, result } = await readMembers(this, this.groupID, quietly)
      return code !== null && !result?.length
    }
    this.tell(`imChatGroup/dissolve/${encodeURIComponent(this.groupID)}`, isGone)
    this.complete()
  }

  /** Tells of a change to members. They are `isSo` once the back end has taken it. */
  private tellOf(userImNos: string[], operation: string, isSo: (member?: ConsultImUserEntity) => boolean, more?: object) {
    const hasHappened = async () => {
      const { result } = await readMembers(this, this.groupID, quietly)
      return result !== null && userImNos.every((id) => isSo(result.find(({ userImNo }) => userImNo === id)))
    }
    return this.tell(`imChatGroupUser/${operation}`, hasHappened, { userImNos, ...more })
  }

  /** One after the other, so that the back end keeps what was changed last. */
  private tell(path: string, hasHappened: () => Promise<boolean>, changes?: object) {
    const params = changes && { groupImNo: this.groupID, ...changes }
    this.telling = this.telling.then(() => this.change(any, `/appapi/${path}`, { params, hasHappened, ...inBackground }))
    return this.telling
  }
}
