import { type BaseController, quietly } from '../../../core/BaseController'
import { AccountEnd } from '../../../core/events'
import { showErrorToast, showTextToast } from '../../../core/pages/toast'
import { chat } from '../../../platform/chat'
import { any } from '../../../records/mapping'
import { findGroupsByName } from '../shared/findGroupsByName'

/** Request parameters. 1 means on, 0 means off. */
export interface NewGroup {
  isAVChatRoom: 0 | 1
  groupType: string | null
  groupName: string
  canInvite?: 0 | 1
  isInviteAudit?: 0 | 1
  canApply?: 0 | 1
  isApplyAudit?: 0 | 1
  isCheckWanderMsg?: 0 | 1
  memberList?: { userImNo: string; nickname: string }[]
}

const successText = '操作成功'

/**
 * Group ids that existed before a `createGroup` request whose response was lost, by the new group's name. Any other id is the
 * created group.
 */
const previousIdsByName = new Map<string, string[]>()
AccountEnd.on(() => previousIdsByName.clear())

/** Creates a group only once: after a lost response, it first checks whether the group exists. Resolves to whether it does. */
export async function createGroup(controller: BaseController<any>, group: NewGroup): Promise<boolean> {
  const { groupName, memberList } = group
  const currentIds = await findGroupsByName(controller, groupName)
  if (!currentIds) return false
  const previousIds = previousIdsByName.get(groupName) ?? currentIds
  const isNew = (groupID: string) => !previousIds.includes(groupID)

  let createdId = currentIds.find(isNew)
  if (!createdId) {
    const options = { params: group, onFail: () => {} }
    const { succeeded, code, msg } = await controller.change(any, '/appapi/imChatGroup/createGroup', options)
    if (succeeded) {
      previousIdsByName.delete(groupName)
      showTextToast(msg || successText)
      return true
    }
    if (code === null) {
      previousIdsByName.set(groupName, previousIds)
      createdId = (await findGroupsByName(controller, groupName, quietly))?.find(isNew)
    }
    if (!createdId) return showErrorToast(msg || '未知错误')
  }

  previousIdsByName.delete(groupName)
  // More members may have been chosen since the first attempt.
  const members = memberList?.map(({ userImNo }) => userImNo)
  if (members) await chat.inviteUserToGroup(createdId, members)
  showTextToast(successText)
  return true
}
