import type { BaseController, Manner } from '../../../core/BaseController'
import { AllGroupChatEntity } from '../../../records/chatLists'

/** Resolves to the ids of the user's groups whose names contain this text, or to null if they can't be read. */
export async function groupsNamed(controller: BaseController<any>, groupName: string, manner?: Manner): Promise<string[] | null> {
  const params = { groupName, pageNum: 1, pageSize: 100 }
  const { succeeded, result } = await controller.readByPost(AllGroupChatEntity, '/appapi/imChatGroup/myGroup', { params, ...manner })
  return succeeded ? (result?.records ?? []).flatMap(({ groupId }) => groupId ?? []) : null
}
