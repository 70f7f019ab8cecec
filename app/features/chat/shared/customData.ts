import { account } from '../../../chat-kit/core/account'
import { writeJson } from '../../../records/json'

let ofUser: string | null = null
const ofGroups = new Map<string, string>()
account.begin(() => {
  ofUser = null
  ofGroups.clear()
})

/** What the user's messages carry along, as the back end has told it: something of the user, or a group's own. */
export const customData = {
  for: (conversationID: string): string | null => ofGroups.get(conversationID) ?? ofUser,
  setOfUser(data: object) {
    ofUser = writeJson(data)
  },
  setOfGroup: (conversationID: string, data: object) => void ofGroups.set(conversationID, writeJson(data)),
}
