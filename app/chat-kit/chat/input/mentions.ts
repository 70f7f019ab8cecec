import { reaction } from 'mobx'
import { type Member, type Message, Role } from '../../../platform/chat'
import { account } from '../../core/account'
import { isWide } from '../../core/wideLayout'
import { chooseMention } from '../../group/members/chooseMention'
import { everyoneMember } from '../../group/members/everyoneMember'
import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'
import type { KitGroup } from '../../models/KitGroup'

const typingPauseMs = 80

/** A member's name as everybody in the group sees it, and not the private name that the user may have given to a friend. */
export const nameInMentions = ({ nameCard, nickName, userID }: Pick<Member, 'nameCard' | 'nickName' | 'userID'>) =>
  [nameCard, nickName].find((name) => name.trim()) || userID

export function mentionSender({ input }: KitChatSeparateViewModel, { nameCard, nickName, sender }: Message) {
  input.mention(nameInMentions({ nameCard, nickName, userID: sender }), sender)
  input.focus()
}

/** On phones: typing "@" at the end of a text in a group opens the list of members. Returns a function that stops this. */
export function watchForMention({ input, group }: KitChatSeparateViewModel): () => void {
  if (!group || isWide) return () => {}
  const choose = async () => {
    const member = await chooseMention(group)
    if (member) input.mention(nameInMentions(member), member.userID)
    input.focus()
  }
  return reaction(
    () => input.text,
    (text, previousText) => {
      const isDeleted = previousText.startsWith(text)
      if (input.isFocused && !isDeleted && text.endsWith('@') && input.textBeforeCursor.endsWith('@')) void choose()
    },
    { delay: typingPauseMs },
  )
}

const getSearchableName = ({ friendRemark, nameCard, nickName, userID }: Member) =>
  [friendRemark, nameCard, nickName, userID].find((name) => name && !name.includes(' ')) ?? ''

/** Sorts the owner and the administrators to the top, and members of the same role by name. */
const byRank = (a: Member, b: Member) =>
  Math.max(b.role, Role.member) - Math.max(a.role, Role.member) || (nameInMentions(a) < nameInMentions(b) ? -1 : 1)

/** Returns the members that match the word after "@". Without a word, returns all, and "所有人" if the user manages the group. */
export function findMentionableMembers(word: string, { members, self }: KitGroup): Member[] {
  const matchingMembers = members
    .filter((member) => member.userID !== account.userID && getSearchableName(member).toLowerCase().includes(word.toLowerCase()))
    .sort(byRank)
  const canAtAll = (self?.role ?? Role.none) >= Role.administrator
  return canAtAll && !word && matchingMembers.length ? [everyoneMember, ...matchingMembers] : matchingMembers
}
