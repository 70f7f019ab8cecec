import { account } from '../../../chat-kit/core/account'
import { accountStore } from '../../../core/account/accountStore'
import { writeJson } from '../../../records/json'

const groupData = new Map<string, string>()
account.onChange((_, previousUserID) => previousUserID && groupData.clear())

/**
 * Custom data that is sent with each message: the group's own, or else the user's. The user's data is stored, so that it is also
 * available before the back end has responded.
 */
export const customData = {
  for: (conversationID: string) => groupData.get(conversationID) ?? (accountStore.get('customData') as string | null),
  setOfUser: (data: object) => void accountStore.set('customData', writeJson(data)),
  setOfGroup: (conversationID: string, data: object) => void groupData.set(conversationID, writeJson(data)),
}
