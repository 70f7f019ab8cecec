import { observable, observableRef, reaction } from 'mobx'
import { chat, type User } from '../../platform/chat'
import { dataOf } from './responses'

/** The account that is logged in to the chat service, or whose stored chats are shown offline. */
class KitAccount {
  @observable accessor userID = ''
  /** The account's profile; null until loaded. */
  @observableRef accessor self: User | null = null

  constructor() {
    chat.onSession({ accountChanged: this.switchAccount, connected: this.loadSelf, selfInfoUpdated: this.setSelf })
  }

  /**
   * Calls `reset` at once, and again whenever the account changes. `previousID` is undefined in the first call. An id is '' if no
   * account is open, for example when pages are restored after a start, before the login.
   */
  onChange(reset: (userID: string, previousID?: string) => void) {
    reaction(() => this.userID, reset, { fireImmediately: true })
  }

  private switchAccount = (userID: string) => {
    this.self = null
    this.userID = userID
    void this.loadSelf()
  }

  private loadSelf = async () => {
    const { userID } = this
    if (!userID || this.self) return
    const [self] = (await dataOf(chat.getUsersInfo([userID]))) ?? []
    if (self && userID === this.userID) this.self = self
  }

  private setSelf = (user: User) => {
    if (user.userID === this.userID) this.self = user
  }
}
export const account = new KitAccount()
