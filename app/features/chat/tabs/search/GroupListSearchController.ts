import { observable } from 'mobx'
import { BaseController } from '../../../../core/BaseController'
import { pushNamed } from '../../../../core/pages/navigator'
import {
  AllGroupChatEntity,
  AllGroupHistoryEntity,
  type AllGroupHistoryRows,
  SingleChatEntity,
  type SingleChatList,
} from '../../../../records/chatLists'

/** Without arguments, groups are searched. */
type SearchArguments = { searched: 'groups' | 'people' } | undefined

const maxGroups = 2000

/** Finds groups by name, and chats by the text of their messages. */
export class GroupListSearchController extends BaseController<SearchArguments> {
  readonly isForPeople = this.args?.searched === 'people'
  @observable accessor typed = ''
  /** The text of the last search. */
  @observable accessor keyword = ''
  @observable accessor tab = 0

  readonly groups = this.pagesOf(AllGroupChatEntity, '/appapi/chatGroup/myGroup', {
    size: maxGroups,
    getParams: () => ({ groupName: this.keyword }),
    isManual: true,
  })
  readonly groupHistory = this.pagesOf(AllGroupHistoryEntity, '/appapi/chatHistory/allList', {
    method: 'get',
    size: 20,
    getParams: () => ({ content: this.keyword }),
    isManual: true,
  })
  readonly singleHistory = this.pagesOf(SingleChatEntity, '/appapi/private/chat/allList', {
    method: 'get',
    size: 20,
    getParams: () => ({ searchKey: this.keyword }),
    isManual: true,
  })

  search = async () => {
    if (!this.typed) return
    this.keyword = this.typed
    if (this.isForPeople) return this.showLoadingDuring(this.singleHistory.reload())
    const [visibleList, hiddenList] = this.tab === 0 ? [this.groups, this.groupHistory] : [this.groupHistory, this.groups]
    void hiddenList.reload()
    await this.showLoadingDuring(visibleList.reload())
  }

  openGroupHistory = (allGroupHistoryRows: AllGroupHistoryRows) => this.openRecords({ allGroupHistoryRows })
  openSingleHistory = (allSingHistoryRows: SingleChatList) => this.openRecords({ allSingHistoryRows })

  private openRecords = (recordArguments: object) =>
    void pushNamed('/chatRecordSearch', { args: { ...recordArguments, text: this.keyword } })
}
