import { type Member, Role } from '../../../platform/chat'
import { account } from '../../core/account'
import type { KitGroup } from '../../models/KitGroup'
import { Choice } from './Choice'

export const isOrdinary = ({ role }: Member) => role === Role.member
export const isSomebodyElse = ({ userID }: Member) => userID !== account.userID

/** A choice among the members of a group of whom `isOffered` holds. */
export function chooseAmong(group: KitGroup, isOffered: (member: Member) => boolean = () => true, maxSelectNum?: number) {
  return new Choice<Member>((member) => {
    const now = group.present(member)
    return now && isOffered(now) ? now : undefined
  }, maxSelectNum)
}
