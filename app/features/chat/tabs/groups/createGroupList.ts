import type { BaseController } from '../../../../core/BaseController'
import { AllGroupChatEntity } from '../../../../records/chatLists'

interface GroupListOptions {
  /** Each kind of group has its own path. */
  path: string
  pageSize: number
  /** Returns the current search text. */
  groupName: () => string
}

/** The groups of one kind that the user is in. */
export const createGroupList = (controller: BaseController<any>, { path, pageSize, groupName }: GroupListOptions) =>
  controller.pagesOf(AllGroupChatEntity, path, { size: pageSize, getParams: () => ({ groupName: groupName() }) })
