import { observable } from 'mobx'
import type { PagedList } from '../../../../core/lists/PagedList'
import { CommonGroupEntity, type CommonGroupList } from '../../../../records/chatLists'
import type { AppChatController } from '../../shared/AppChatController'

/** Groups that both users of a single chat belong to. The search text is kept while the chat is open. */
export class CommonGroups {
  @observable accessor searchKey = ''

  readonly list: PagedList<CommonGroupList, any>

  constructor(controller: AppChatController<any>) {
    this.list = controller.pagesOf(CommonGroupEntity, '/appapi/private/chat/getCommonGroupList', {
      method: 'get',
      getParams: () => ({ toAccountId: controller.conversation.userID, searchKey: this.searchKey }),
    })
  }
}
