import { account } from '../../core/account'
import { memberName } from '../../core/displayName'
import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'
import { userNames } from '../../models/userNames'

/** Somebody of a chat by name and face, or who was there once. */
export function personIn({ group, currentChatUserInfo }: KitChatSeparateViewModel, userID: string): { name: string; faceUrl: string } {
  const known = group ? group.members : [account.self, currentChatUserInfo]
  const person = known.find((one) => one?.userID === userID)
  if (!person) return { name: group && !group.areMembersLoaded ? userID : userNames.of(userID), faceUrl: '' }
  return { name: memberName({ friendRemark: '', nameCard: '', ...person }), faceUrl: person.faceUrl }
}
