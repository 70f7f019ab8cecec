import { BaseController, quietly } from '../../../../core/BaseController'
import { byFilter } from '../../../../core/byFilter'
import { PagedList } from '../../../../core/PagedList'
import { TabbedLists } from '../../../../core/TabbedLists'
import { AllGroupChatEntity } from '../../../../records/chatLists'

const paths = {
  服务群: '/appapi/chatGroup/myGroup',
  内部群: '/appapi/imChatGroup/myGroup',
  咨询群: '/appapi/consultGroup/myGroup',
}
export const groupKinds = Object.keys(paths)

/** All groups that the user is in, by kind. */
export class AllGroupChatController extends BaseController {
  readonly groups = new TabbedLists({ groupName: '' }, (filter) => Object.values(paths).map((path) => this.groupsFrom(path, filter)))
  /** The name that the lists were last asked for. */
  private searched = ''

  override onInit() {
    void this.groups.search()
  }

  private groupsFrom(path: string, filter: { groupName: string }) {
    const read = byFilter(
      () => filter.groupName,
      (groupName, { pageSize, pageNum }) =>
        this.postRequest(AllGroupChatEntity, path, { params: { pageSize, pageNum, groupName }, ...quietly }),
    )
    return new PagedList(10, read, {
      rows: ({ records }) => records,
      hasMore: ({ hasNext, records }) => Boolean(hasNext && records?.length),
    })
  }

  search = () => {
    this.searched = this.groups.filter.groupName
    return this.groups.search()
  }

  /** What has been typed counts for the next tab, also when nobody has tapped "搜索". */
  selectTab = (tab: number) => {
    if (this.searched === this.groups.filter.groupName) return this.groups.selectTab(tab)
    this.groups.tab = tab
    void this.search()
  }
}
