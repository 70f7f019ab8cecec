import { observableShallow } from 'mobx'
import { chat } from '../../platform/chat'
import { account } from '../core/account'
import { dataOf } from '../core/answers'

/** What people are called of whom nothing but the id is at hand. */
class UserNames {
  @observableShallow accessor names = new Map<string, string>()
  private readonly asked = new Set<string>()

  constructor() {
    account.begin(() => {
      this.names.clear()
      this.asked.clear()
    })
  }

  /** The id stands in until the name has come. */
  of(userID: string): string {
    if (!this.asked.has(userID)) void this.load(userID)
    return this.names.get(userID) || userID
  }

  private async load(userID: string) {
    this.asked.add(userID)
    const users = await dataOf(chat.getUsersInfo([userID]))
    if (!users) this.asked.delete(userID)
    else if (users[0]) this.names.set(userID, users[0].nickName)
  }
}
export const userNames = new UserNames()
