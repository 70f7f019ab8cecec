import type { BaseController, RequestVisibility } from '../../../core/BaseController'
import { AllGroupChatEntity } from '../../../records/chatLists'

/**
 * Resolves to the ids of the user's groups with this name, or to null if they can't be read. An empty name matches all groups,
 * because the back end chooses a name for a group that is created without one.
 */
export async function findGroupsByName(
  controller: BaseController<any>,
  groupName: string,
  visibility?: RequestVisibility,
): Promise<string[] | null> {
  const name = groupName.trim() // the back end may trim the names of groups
  const params = { groupName: name, pageNum: 1, pageSize: 100 }
  const { succeeded, result } = await controller.readByPost(AllGroupChatEntity, '/appapi/imChatGroup/myGroup', { params, ...visibility })
  const matchingGroups = (result?.records ?? []).filter((group) => !name || group.groupName?.trim() === name)
  return succeeded ? matchingGroups.flatMap(({ groupId }) => groupId ?? []) : null
}
