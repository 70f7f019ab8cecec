import { type Member, Role } from '../../../platform/chat'
import { account } from '../../core/account'
import type { KitGroup } from '../../models/KitGroup'
import { Choice } from './Choice'

export const isOrdinaryMember = ({ role }: Member) => role === Role.member
export const isAnotherUser = ({ userID }: Member) => userID !== account.userID

/** A selection among the members of a group for whom `isOffered` returns true. */
export function createMemberChoice(group: KitGroup, isOffered: (member: Member) => boolean = () => true, maxSelectNum?: number) {
  return new Choice<Member>((member) => {
    const now = group.currentDataOf(member)
    return now && isOffered(now) ? now : undefined
  }, maxSelectNum)
}
