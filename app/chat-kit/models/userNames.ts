import { observableShallow } from 'mobx'
import { chat } from '../../platform/chat'
import { account } from '../core/account'
import { dataOf } from '../core/responses'

/** Names of users of whom only the id is known. */
class UserNames {
  @observableShallow accessor names = new Map<string, string>()
  private readonly requestedIDs = new Set<string>()

  constructor() {
    account.onChange(() => {
      this.names.clear()
      this.requestedIDs.clear()
    })
  }

  /** Returns the id until the name is loaded. */
  of(userID: string): string {
    if (!this.requestedIDs.has(userID)) void this.load(userID)
    return this.names.get(userID) || userID
  }

  private async load(userID: string) {
    this.requestedIDs.add(userID)
    const users = await dataOf(chat.getUsersInfo([userID]))
    if (!users) this.requestedIDs.delete(userID)
    else if (users[0]) this.names.set(userID, users[0].nickName)
  }
}
export const userNames = new UserNames()
