import { observable } from 'mobx'
import { account } from '../core/account'

/** The conversation that was tapped last, in whichever list. */
class SelectedConversation {
  @observable accessor id = ''

  constructor() {
    account.onChange(() => {
      this.id = ''
    })
  }
}
export const selectedConversation = new SelectedConversation()
