import type { BaseController, Manner } from '../../../core/BaseController'
import { AllGroupChatEntity } from '../../../records/chatLists'

/** The ids of the user's groups of that name; null where the back end does not tell. */
export async function groupsNamed(controller: BaseController<any>, groupName: string, manner?: Manner): Promise<string[] | null> {
  const params = { groupName, pageNum: 1, pageSize: 100 }
  const { succeeded, result } = await controller.readByPost(AllGroupChatEntity, '/appapi/imChatGroup/myGroup', { params, ...manner })
  return succeeded ? (result?.records ?? []).flatMap(({ groupId }) => groupId ?? []) : null
}
