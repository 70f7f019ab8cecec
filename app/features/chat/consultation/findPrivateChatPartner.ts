import { StorageManager } from '../../../core/account/StorageManager'
import { chat, type User } from '../../../platform/chat'
import { staff } from '../../../records/chatMembers'

const salesTag = '4'
const isSalesperson = ({ customInfo }: User) => customInfo.TagType === salesTag

/** Resolves to the tapped member, or to null if no private chat is possible: with oneself, or between two salespeople. */
export async function findPrivateChatPartner(userID: string): Promise<User | null> {
  const ownID = StorageManager.userLoginEntity?.imUserId ?? ''
  if (userID === ownID) return null
  const { data } = await chat.getUsersInfo([userID, ownID])
  const [member, ownUser] = [userID, ownID].map((id) => data?.find((user) => user.userID === id))
  if (!member || !ownUser) return null
  return isSalesperson(ownUser) && isSalesperson(member) && member.customInfo.UserType === staff ? null : member
}
