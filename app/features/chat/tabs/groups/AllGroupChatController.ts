import { BaseController } from '../../../../core/BaseController'
import { FilteredLists } from '../../../../core/lists/FilteredLists'
import type { AllGroupChatRecords } from '../../../../records/chatLists'
import { createGroupList } from './createGroupList'
import { openGroup } from './openGroup'

const paths = {
  服务群: '/appapi/chatGroup/myGroup',
  内部群: '/appapi/imChatGroup/myGroup',
  咨询群: '/appapi/consultGroup/myGroup',
}
export const groupKinds = Object.keys(paths)

/** All groups that the user is in, by kind. */
export class AllGroupChatController extends BaseController {
  readonly groups = new FilteredLists(this, { groupName: '' }, (filter) =>
    Object.values(paths).map((path) => createGroupList(this, { path, pageSize: 10, groupName: () => filter().groupName })),
  )

  /** Refreshes the lists afterwards, because the group may have been renamed, left or dissolved. */
  openChat = async (group: AllGroupChatRecords) => {
    await openGroup(group, this.groups.tab === 0 ? '/chat' : '/consultGroupChat')
    void this.groups.refreshInPlace()
  }
}
