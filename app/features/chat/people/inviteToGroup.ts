/*
 * Sends one invitation for all the people and turns the result for each account into a single
 * toast. The returned people let the caller keep them chosen for another attempt.
 */
import { showLoadingDuring } from '../../../core/pages/showLoadingDuring'
import { showTextToast } from '../../../core/pages/toast'
import { ChatCode, chat, InviteResult } from '../../../platform/chat'

const maxNames = 5

/** Invites people to a group and shows the result. Resolves to the people who could not be invited. */
export async function inviteToGroup<Person extends { userID: string; nickName: string }>(
  groupId: string,
  people: Person[],
): Promise<Person[]> {
  const accounts = people.map(({ userID }) => userID)
  const { code, desc, data } = await showLoadingDuring(chat.inviteUserToGroup(groupId, accounts))
  // The call as a whole failed, so nobody counts as invited.
  if (code !== ChatCode.success) {
    showTextToast(`邀请失败 ${desc}`)
    return people
  }
  // Someone without a result here does not count as failed.
  const results = new Map(data?.map(({ userID, result }) => [userID, result]))
  const failedPeople = people.filter(({ userID }) => results.get(userID) === InviteResult.failed)
  // With seven failures, the toast lists five names and ends in 等7人. Failures take precedence over
  // invitations that wait for approval.
  if (failedPeople.length) {
    const names = failedPeople.slice(0, maxNames).map(({ nickName }) => nickName)
    showTextToast(`邀请失败 ${names.join('、')}${failedPeople.length > maxNames ? `等${failedPeople.length}人` : ''}`)
  } else if ([...results.values()].includes(InviteResult.waits)) showTextToast('邀请成功,等待管理员审批', 3)
  else showTextToast('邀请成功')
  return failedPeople
}
