import { account } from '../../../chat-kit/core/account'
import { accountStore } from '../../../core/account/accountStore'
import { writeJson } from '../../../records/json'

const ofGroups = new Map<string, string>()
account.begin((_, before) => before && ofGroups.clear())

/**
 * What the user's messages carry along, as the back end has told it: something of the user, or a group's own. The former
 * is kept, so that it is there for a message that goes out before the back end has answered.
 */
export const customData = {
  for: (conversationID: string) => ofGroups.get(conversationID) ?? (accountStore.get('customData') as string | null),
  setOfUser: (data: object) => void accountStore.set('customData', writeJson(data)),
  setOfGroup: (conversationID: string, data: object) => void ofGroups.set(conversationID, writeJson(data)),
}
