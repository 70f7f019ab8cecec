import { computed, observable, reaction } from 'mobx'
import type { MemberFacts } from '../../../../chat-kit/group/GroupHost'
import { groups } from '../../../../chat-kit/models/groups'
import { StorageManager } from '../../../../core/account/StorageManager'
import { BaseController, quietly, type RequestVisibility, withoutIndicator } from '../../../../core/BaseController'
import { createTopRouteCheck, pushNamed } from '../../../../core/pages/navigator'
import { RemoteValue } from '../../../../core/remoteValues/RemoteValue'
import { type Conversation, type Member, Role } from '../../../../platform/chat'
import type { ConsultImUserEntity } from '../../../../records/chatMembers'
import { any } from '../../../../records/mapping'
import { SingleChatUserEntity } from '../../../../records/user'
import { findGroupsByName } from '../../shared/findGroupsByName'
import { openPrivateChat } from '../../shared/openConversation'
import { showSingChatDialog } from '../../shared/showSingChatDialog'
import { findPrivateChatPartner } from '../findPrivateChatPartner'
import { readMembers } from '../readMembers'
import { toMemberFacts } from './toMemberFacts'

/** Members of an internal group. The chat kit changes them in the chat service. Then each change is reported to the back end. */
export class ConsultGroupManageController extends BaseController<{ selectedConversation: Conversation }> {
  readonly groupID = this.args.selectedConversation.groupID ?? ''
  private readonly members = this.attachValue(
    new RemoteValue({ request: (_, visibility: RequestVisibility) => readMembers(this, this.groupID, visibility) }),
  )
  /** A higher role that the user was given while the page is open. The back end may not know of it yet. */
  @observable private accessor promotedTo: Role = Role.none
  private latestReport: Promise<unknown> = Promise.resolve()

  override onInit() {
    const updatePromotion = (role: Role = Role.none, previousRole: Role = role) => {
      this.promotedTo = role > previousRole ? role : Role.none
    }
    this.addCleanup(reaction(() => groups.of(this.groupID).groupInfo?.role, updatePromotion))
  }

  @computed get memberRows(): MemberFacts[] {
    return this.members.value?.map(toMemberFacts) ?? []
  }

  /** The user's role according to the back end. Only "Owner" and "Admin" matter here. */
  private get role() {
    return this.members.value?.find(({ userImNo }) => userImNo === StorageManager.userLoginEntity?.imUserId)?.memberRoleKey
  }

  get isOwner() {
    return this.role === 'Owner' || this.promotedTo === Role.owner
  }

  get canManage() {
    return this.isOwner || this.role === 'Admin' || this.promotedTo === Role.administrator
  }

  addMembers = async (memberList: Member[]) => {
    const args = { pullPeople: true, groupId: this.groupID, memberList }
    if (await pushNamed('/selectPerson', { args })) void this.members.load()
  }

  openMember = async (userID: string) => {
    const isOnTop = createTopRouteCheck() // the full list of members may be open above this page
    const member = await findPrivateChatPartner(userID)
    if (!member || !isOnTop()) return
    const { nickName, faceUrl: avatar } = member
    if (await showSingChatDialog(SingleChatUserEntity.create({ nickName, avatar }))) void openPrivateChat(member)
  }

  removeGroupUser = (userImNos: string[]) => this.reportMembers(userImNos, 'remove', (member) => !member)
  mutedMember = (userID: string) => this.reportMembers([userID], 'muted', (member) => member?.isGag === '1', { mutedWay: null })
  cancelMutedMember = (userID: string) => this.reportMembers([userID], 'cancelMuted', (member) => member?.isGag !== '1', { mutedWay: null })
  setAdmin = (userID: string, isAdmin: boolean) =>
    this.reportMembers([userID], isAdmin ? 'setAdmin' : 'cancelAdmin', (member) => (member?.memberRoleKey === 'Admin') === isAdmin)

  /** The back end can't say whether all members are muted. The chat service has already made the change, so `hasHappened` is true. */
  muteAll = (isMuted: boolean) =>
    this.report(`imChatGroupUser/${isMuted ? 'muted' : 'cancelMuted'}`, async () => true, { userImNos: null, mutedWay: '1' })

  updateGroupName = (groupName: string) =>
    this.report('imChatGroup/updateName', async () => (await findGroupsByName(this, groupName, quietly))?.includes(this.groupID) ?? false, {
      groupName,
    })

  /** Reads the members again, because the user is no longer the owner. */
  transferGroupOwner = async (userID: string) => {
    await this.reportMembers([userID], 'transferGroupOwner', (member) => member?.memberRoleKey === 'Owner')
    void this.members.load()
  }

  dissolveGroup = () => {
    const isDissolved = async () => {
      const { code, result } = await readMembers(this, this.groupID, quietly)
      return code !== null && !result?.length
    }
    void this.report(`imChatGroup/dissolve/${encodeURIComponent(this.groupID)}`, isDissolved)
    this.complete()
  }

  /** Reports a change to members. If the response is lost, `isChanged` checks the record of each member. */
  private reportMembers(
    userImNos: string[],
    operation: string,
    isChanged: (member?: ConsultImUserEntity) => boolean,
    extraParams?: object,
  ) {
    const hasHappened = async () => {
      const { result } = await readMembers(this, this.groupID, quietly)
      return result !== null && userImNos.every((id) => isChanged(result.find(({ userImNo }) => userImNo === id)))
    }
    return this.report(`imChatGroupUser/${operation}`, hasHappened, { userImNos, ...extraParams })
  }

  /** Sends the reports one after the other, so that the last change wins. */
  private report(path: string, hasHappened: () => Promise<boolean>, changes?: object) {
    const params = changes && { groupImNo: this.groupID, ...changes }
    this.latestReport = this.latestReport.then(() => this.change(any, `/appapi/${path}`, { params, hasHappened, ...withoutIndicator }))
    return this.latestReport
  }
}
