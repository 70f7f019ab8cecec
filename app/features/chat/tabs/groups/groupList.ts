import { type BaseController, quietly } from '../../../../core/BaseController'
import { byFilter } from '../../../../core/lists/byFilter'
import { PagedList } from '../../../../core/lists/PagedList'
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
  new PagedList(
    pageSize,
    byFilter(groupName, (name, page) =>
      controller.postRequest(AllGroupChatEntity, path, {
        params: { pageSize: page.pageSize, pageNum: page.pageNum, groupName: name },
        ...quietly,
      }),
    ),
    { rows: ({ records }) => records, hasMore: ({ hasNext, records }) => Boolean(hasNext && records?.length) },
  )
