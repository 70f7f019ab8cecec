import { observable } from 'mobx'
import { BaseController, quietly } from '../../../../core/BaseController'
import { byFilter } from '../../../../core/lists/byFilter'
import { PagedList, type PageQuery } from '../../../../core/lists/PagedList'
import { pushNamed } from '../../../../core/pages/navigator'
import type { BaseResponse } from '../../../../core/requests/BaseResponse'
import {
  AllGroupChatEntity,
  AllGroupHistoryEntity,
  type AllGroupHistoryRows,
  SingleChatEntity,
  type SingleChatList,
} from '../../../../records/chatLists'

/** Without arguments, groups are searched. */
type SearchArguments = { searched: 'groups' | 'people' } | undefined

const pageSize = 20
const everyGroup = 2000

/** Finds groups by their names, and chats by what was said in them. */
export class GroupListSearchController extends BaseController<SearchArguments> {
  readonly isForPeople = this.args?.searched === 'people'
  @observable accessor typed = ''
  /** What was searched for last. */
  @observable accessor keyword = ''
  @observable accessor tab = 0

  readonly groups = new PagedList(
    everyGroup,
    this.byKeyword((groupName, { pageNum }) =>
      this.postRequest(AllGroupChatEntity, '/appapi/chatGroup/myGroup', {
        params: { pageSize: everyGroup, pageNum, groupName },
        ...quietly,
      }),
    ),
    { rows: ({ records }) => records, hasMore: () => false },
  )
  readonly groupHistory = new PagedList(
    pageSize,
    this.byKeyword((content, { pageNum }) =>
      this.getRequest(AllGroupHistoryEntity, '/appapi/chatHistory/allList', { params: { content, pageSize, pageNum }, ...quietly }),
    ),
    { rows: ({ rows }) => rows, hasMore: ({ rows, total }, loaded) => Boolean(rows?.length) && loaded < (total ?? 0) },
  )
  readonly singleHistory = new PagedList(
    pageSize,
    this.byKeyword((searchKey, { pageNum }) =>
      this.getRequest(SingleChatEntity, '/appapi/private/chat/allList', { params: { searchKey, pageSize, pageNum }, ...quietly }),
    ),
    { rows: ({ list }) => list, hasMore: ({ list, count }, loaded) => Boolean(list?.length) && loaded < (count ?? 0) },
  )

  private byKeyword<Answer>(read: (keyword: string, page: PageQuery) => Promise<BaseResponse<Answer>>) {
    return byFilter(() => this.keyword, read)
  }

  search = async () => {
    if (!this.typed) return
    this.keyword = this.typed
    if (this.isForPeople) return this.waitFor(this.singleHistory.reload())
    const [shown, other] = this.tab === 0 ? [this.groups, this.groupHistory] : [this.groupHistory, this.groups]
    void other.reload()
    await this.waitFor(shown.reload())
  }

  openGroupHistory = (allGroupHistoryRows: AllGroupHistoryRows) => this.openRecords({ allGroupHistoryRows })
  openSingleHistory = (allSingHistoryRows: SingleChatList) => this.openRecords({ allSingHistoryRows })

  private openRecords = (whose: object) => void pushNamed('/chatRecordSearch', { args: { ...whose, text: this.keyword } })
}
