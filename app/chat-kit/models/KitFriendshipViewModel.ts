import { observableShallow } from 'mobx'
import { chat, type Friend, type StatusType, type UserStatus } from '../../platform/chat'
import { account } from '../core/account'
import { dataOf } from '../core/responses'

/** The service refuses requests for the status of more users than this. */
const statusBatchSize = 500

/** The account's friends and their online status. */
class KitFriendshipViewModel {
  @observableShallow accessor friendList: Friend[] = []
  @observableShallow accessor userStatusList = new Map<string, StatusType>()

  constructor() {
    account.onChange((userID) => {
      this.friendList = []
      this.userStatusList.clear()
      if (userID) void this.loadData()
    })
    const loadAll = () => void this.loadData()
    chat.onFriends({
      added: loadAll,
      deleted: loadAll,
      infoChanged: () => void this.loadContactListData(),
      blackListAdded: loadAll,
      blackListDeleted: loadAll,
    })
    chat.onSession({ userStatusChanged: this.updateStatuses, connected: loadAll })
  }

  statusOf = (userID: string) => this.userStatusList.get(userID)

  loadData = async () => {
    await this.loadContactListData()
    await this.loadUserStatus()
  }

  private async loadContactListData() {
    const { userID } = account
    const friendList = await dataOf(chat.getFriendList())
    if (friendList && userID === account.userID) this.friendList = friendList
  }

  private async loadUserStatus() {
    const { userID } = account
    const ids = this.friendList.map((friend) => friend.userID)
    const batches = Array.from({ length: Math.ceil(ids.length / statusBatchSize) }, (_, index) =>
      ids.slice(index * statusBatchSize, (index + 1) * statusBatchSize),
    )
    const statusLists = await Promise.all(batches.map((batch) => dataOf(chat.getUserStatus(batch))))
    if (userID === account.userID) this.updateStatuses(statusLists.flatMap((statuses) => statuses ?? []))
  }

  private updateStatuses = (statuses: UserStatus[]) => {
    for (const { userID, statusType } of statuses) this.userStatusList.set(userID, statusType)
  }
}
export const friends = new KitFriendshipViewModel()
