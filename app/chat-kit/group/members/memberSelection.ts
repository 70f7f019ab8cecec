import { type Member, Role } from '../../../platform/chat'
import { account } from '../../core/account'
import type { KitGroup } from '../../models/KitGroup'
import { PersonSelection } from './PersonSelection'

export const isOrdinaryMember = ({ role }: Member) => role === Role.member
export const isAnotherUser = ({ userID }: Member) => userID !== account.userID

/** Creates a selection for a list of members. Only those for whom `isOffered` returns true can be selected. */
export function createMemberSelection(group: KitGroup, isOffered: (member: Member) => boolean = () => true, maxSelectNum?: number) {
  return new PersonSelection<Member>((member) => {
    const currentMember = group.currentDataOf(member)
    return currentMember && isOffered(currentMember) ? currentMember : undefined
  }, maxSelectNum)
}
