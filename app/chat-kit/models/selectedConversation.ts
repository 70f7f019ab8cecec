import { observable } from 'mobx'
import { account } from '../core/account'

/** The conversation that the user has tapped last, in any list. */
class SelectedConversation {
  @observable accessor id = ''

  constructor() {
    account.onChange(() => {
      this.id = ''
    })
  }
}
export const selectedConversation = new SelectedConversation()
