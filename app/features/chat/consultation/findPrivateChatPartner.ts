import { StorageManager } from '../../../core/account/StorageManager'
import { chat, type User } from '../../../platform/chat'
import { staff } from '../../../records/chatMembers'

const sales = '4'
const sells = ({ customInfo }: User) => customInfo.TagType === sales

/** Resolves to the tapped member, or to null if no private chat is possible: with oneself, or between two salespeople. */
export async function findPrivateChatPartner(userID: string): Promise<User | null> {
  const own = StorageManager.userLoginEntity?.imUserId ?? ''
  if (userID === own) return null
  const { data } = await chat.getUsersInfo([userID, own])
  const [member, self] = [userID, own].map((id) => data?.find((user) => user.userID === id))
  if (!member || !self) return null
  return sells(self) && sells(member) && member.customInfo.UserType === staff ? null : member
}
