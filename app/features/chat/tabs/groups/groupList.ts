import type { BaseController } from '../../../../core/BaseController'
import { AllGroupChatEntity } from '../../../../records/chatLists'

interface GroupListOptions {
  /** Each kind of group has its own. */
  path: string
  pageSize: number
  /** What the names of the groups must hold, as the user has it now. */
  groupName: () => string
}

/** The groups of one kind that the user is in. */
export const groupList = (controller: BaseController<any>, { path, pageSize, groupName }: GroupListOptions) =>
  controller.pagesOf(AllGroupChatEntity, path, { size: pageSize, by: () => ({ groupName: groupName() }) })
