import type { Member } from '../../../platform/chat'
import { memberName } from '../../core/displayName'
import { askToConfirm } from '../../widgets/askToConfirm'
import type { GroupPageProps } from '../GroupHost'

/** Removes members from a group after a confirmation, and notifies the app. Resolves to whether they are gone. */
export async function removeMembers({ group, host }: GroupPageProps, members: Member[]): Promise<boolean> {
  const [firstMember] = members
  if (!firstMember) return false
  const memberText = members.length > 1 ? `这${members.length}名群成员` : `“${memberName(firstMember)}”`
  if (!(await askToConfirm(`确定将${memberText}移出群聊？`, '移出'))) return false
  // Some members may have left while the dialog was open.
  const userIDs = members.flatMap((member) => group.currentDataOf(member)?.userID ?? [])
  if (!userIDs.length) return true
  const isDone = await group.kickOffMember(userIDs)
  if (isDone) host.onClickDeleteMember?.(userIDs)
  return isDone
}
