import { observable } from 'mobx'
import { quietly } from '../../../../core/BaseController'
import { byFilter } from '../../../../core/lists/byFilter'
import { PagedList } from '../../../../core/lists/PagedList'
import { CommonGroupEntity } from '../../../../records/chatLists'
import type { AppChatController } from '../../shared/AppChatController'

/** The groups that both sides of a single chat are in. What was searched for stays while the chat is open. */
export class CommonGroups {
  @observable accessor searchKey = ''

  readonly list = new PagedList(
    10,
    byFilter(
      () => this.searchKey,
      (searchKey, { pageSize, pageNum }) =>
        this.controller.getRequest(CommonGroupEntity, '/appapi/private/chat/getCommonGroupList', {
          params: { toAccountId: this.controller.conversation.userID, searchKey, pageSize, pageNum },
          ...quietly,
        }),
    ),
    { rows: ({ list }) => list, hasMore: ({ count }, loaded) => loaded < (count ?? 0) },
  )

  constructor(private readonly controller: AppChatController<any>) {}
}
