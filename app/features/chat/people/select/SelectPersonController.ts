import { observable, observableShallow, reaction } from 'mobx'
import { PersonSelection } from '../../../../chat-kit/group/members/PersonSelection'
import { BaseController } from '../../../../core/BaseController'
import { ImTabRefresh } from '../../../../core/events'
import { showErrorToast } from '../../../../core/pages/toast'
import { ImUserSearchEntity } from '../../../../records/chatMembers'
import { any, list } from '../../../../records/mapping'
import { createGroup, type NewGroup } from '../createGroup'
import { inviteToGroup } from '../inviteToGroup'
import { AddressBook, readAddressBook } from './AddressBook'

/** `userID` is the account in the chat service. */
export interface SelectPerson {
  userID: string
  nickName: string
}

interface Invitation {
  pullPeople: true
  groupId: string
  /** Current members of the group. */
  memberList?: SelectPerson[]
}

interface Creation extends NewGroup {
  pullPeople?: false
  /** The selection, if it has to be kept when the page closes. */
  chosen?: PersonSelection<SelectPerson>
}

const defaultGroup: Creation = { isAVChatRoom: 0, groupType: null, groupName: '' }

/** Selects people to invite to a group, or to create a group with. */
export class SelectPersonController extends BaseController<Invitation | Creation | undefined> {
  private readonly purpose = this.args ?? defaultGroup
  @observable accessor tab = 0
  @observable accessor searchText = ''
  @observableShallow accessor members: SelectPerson[] = (this.purpose.pullPeople && this.purpose.memberList) || []

  readonly choice: PersonSelection<SelectPerson> =
    (!this.purpose.pullPeople && this.purpose.chosen) ||
    new PersonSelection((person) => (this.isMember(person.userID) ? undefined : person))

  readonly addressBook = new AddressBook()
  readonly organisation = this.remoteValue(any, '/appapi/imChatGroup/getAddressBook', {
    method: 'get',
    onLoaded: (response) => {
      this.addressBook.items = readAddressBook(response)
    },
  })
  readonly users = this.allOf(list(ImUserSearchEntity), '/appapi/imChatGroup/selectBySearchKey', {
    method: 'get',
    getParams: () => ({ searchKey: this.searchText }),
    isManual: true,
  })

  override onInit() {
    this.addCleanup(reaction(() => this.searchText, this.addressBook.search))
  }

  isMember = (userID: string) => this.members.some((member) => member.userID === userID)

  /** The address book is filtered while the user types. So it only has to be loaded if it is missing. */
  search = async () => {
    if (this.tab === 0) await this.showLoadingDuring(this.users.reload())
    else await this.organisation.get()
  }

  /** Resolves to whether everyone was invited, or the group was created. */
  confirm = async (): Promise<boolean> => {
    const { people } = this.choice
    if (!people.length) return showErrorToast('请选择群成员')
    return this.purpose.pullPeople ? this.invite(this.purpose, people) : this.create(this.purpose, people)
  }

  private async create({ pullPeople: _, chosen: __, ...group }: Creation, people: SelectPerson[]) {
    const memberList = people.map(({ userID, nickName }) => ({ userImNo: userID, nickname: nickName }))
    const isCreated = await createGroup(this, { ...group, memberList })
    if (isCreated) ImTabRefresh.fire('refresh')
    return isCreated
  }

  /**
   * People who could not be invited stay selected. If some were invited, going back closes the page with `true`, so that its
   * opener reloads the members.
   */
  private async invite({ groupId }: Invitation, people: SelectPerson[]) {
    const failedPeople = await inviteToGroup(groupId, people)
    const invitedPeople = people.filter((person) => !failedPeople.includes(person))
    if (failedPeople.length && invitedPeople.length) {
      this.members = [...this.members, ...invitedPeople]
      this.route.onBack = this.complete
    }
    return !failedPeople.length
  }
}
