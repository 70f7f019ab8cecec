import { observableShallow } from 'mobx'
import { chat } from '../../platform/chat'
import { account } from '../core/account'
import { dataOf } from '../core/answers'

/** Names of users of whom only the id is known. */
class UserNames {
  @observableShallow accessor names = new Map<string, string>()
  private readonly requested = new Set<string>()

  constructor() {
    account.onChange(() => {
      this.names.clear()
      this.requested.clear()
    })
  }

  /** Returns the id until the name is loaded. */
  of(userID: string): string {
    if (!this.requested.has(userID)) void this.load(userID)
    return this.names.get(userID) || userID
  }

  private async load(userID: string) {
    this.requested.add(userID)
    const users = await dataOf(chat.getUsersInfo([userID]))
    if (!users) this.requested.delete(userID)
    else if (users[0]) this.names.set(userID, users[0].nickName)
  }
}
export const userNames = new UserNames()
