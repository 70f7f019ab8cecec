import { account } from '../../core/account'
import { memberName } from '../../core/displayName'
import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'
import { userNames } from '../../models/userNames'

/** Returns the name and picture of a person in a chat, or only the name of a former member. */
export function findChatUser({ group, currentChatUserInfo }: KitChatSeparateViewModel, userID: string): { name: string; faceUrl: string } {
  const people = group ? group.members : [account.self, currentChatUserInfo]
  const person = people.find((user) => user?.userID === userID)
  if (!person) return { name: group && !group.areMembersLoaded ? userID : userNames.of(userID), faceUrl: '' }
  return { name: memberName({ friendRemark: '', nameCard: '', ...person }), faceUrl: person.faceUrl }
}
