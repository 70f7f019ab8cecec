import { observable, observableRef, reaction } from 'mobx'
import { chat, type User } from '../../platform/chat'
import { dataOf } from './answers'

/** The account that chats now. */
class KitAccount {
  @observable accessor userID = ''
  /** Its profile; null until it is known. */
  @observableRef accessor self: User | null = null

  constructor() {
    chat.onSession({ accountChanged: this.change, connected: this.loadSelf, selfInfoUpdated: this.setSelf })
  }

  /**
   * Lets a model begin with the present account, and anew with each later one. Nobody is logged in where the id is empty, and
   * nobody was where there is none `before`: the app comes back to its pages before the account is there.
   */
  begin(model: (userID: string, before?: string) => void) {
    reaction(() => this.userID, model, { fireImmediately: true })
  }

  private change = (userID: string) => {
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
