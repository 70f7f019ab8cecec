import { observable } from 'mobx'
import { account } from '../core/account'

/** The conversation that was tapped last, in whichever list. */
class Selected {
  @observable accessor conversationID = ''

  constructor() {
    account.begin(() => {
      this.conversationID = ''
    })
  }
}
export const selected = new Selected()
