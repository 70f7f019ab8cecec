import { autorun, observable, observableShallow } from 'mobx'
import { type BaseController, inBackground } from '../../../../core/BaseController'
import { LateChange } from '../../../../core/events'
import { byFilter } from '../../../../core/lists/byFilter'
import { FilteredLists } from '../../../../core/lists/FilteredLists'
import { PagedList } from '../../../../core/lists/PagedList'
import { EvidenceLibEntity, type EvidenceLibKeywordsList, EvidenceLibTypeEntity } from '../../../../records/evidence'
import { list } from '../../../../records/mapping'
import type { Debtor } from './CategoryForm'
import { type CategoryType, categoryTypeList } from './CategoryType'

/** A category that is open, and what has been read of it. */
export interface OpenCategory {
  key: EvidenceLibTypeEntity['key']
  evidence: PagedList<EvidenceLibKeywordsList, EvidenceLibEntity>
}

const firstHundred = { pageNum: 1, pageSize: 100 }

type Content = Pick<EvidenceLibKeywordsList, 'evidenceContent'>
/** What was sent as a place in the storage comes back as an address. */
const isSameContent = ({ evidenceContent: stored }: Content, { evidenceContent: sent }: Content) =>
  stored === sent || stored?.endsWith(`/${encodeURI(sent ?? '')}`)

/** The categories of each tab, and the evidence in those that are open. */
export class CategoryLists {
  @observable accessor searchText = ''
  /** One at most in each tab. */
  @observableShallow accessor open: (OpenCategory | null)[] = categoryTypeList.map(() => null)

  readonly tabs: FilteredLists<EvidenceLibTypeEntity, { debtor: Debtor | null }>
  /** The words that each tab was last asked by. */
  private readonly asked: string[] = []

  constructor(private readonly controller: BaseController<string>) {
    this.tabs = new FilteredLists(controller, { debtor: null as Debtor | null }, (filter) =>
      categoryTypeList.map(({ value: categoryType }, tab) => {
        const wanted = () => {
          this.asked[tab] = this.searchText
          return { bondDebtorId: filter.debtor?.id ?? null, searchKey: this.searchText }
        }
        const read = byFilter(wanted, (found) => this.getEvidenceList({ categoryType, ...firstHundred, ...found }))
        return new PagedList<EvidenceLibTypeEntity>(100, read, { hasMore: () => false })
      }),
    )
    controller.untilClosed(autorun(this.closeWhatIsGone))
    controller.untilClosed(LateChange.on(() => this.refreshInPlace()))
  }

  /** What stands in the search bar by now counts in the next tab, as a changed filter does. */
  selectTab = (tab: number) => {
    if (this.asked[tab] !== this.searchText) this.tabs.lists[tab]!.clear()
    this.tabs.selectTab(tab)
  }

  /** Without params all categories of the group. */
  getEvidenceList(params: object = {}) {
    return this.controller.getRequest(list(EvidenceLibTypeEntity), '/appapi/evidence/base/optionsList', {
      params: { conversationId: this.controller.args, ...params },
      ...inBackground,
    })
  }

  private async getEvidenceSubList(params: object) {
    const response = await this.controller.getRequest(EvidenceLibEntity, '/appapi/evidence/base/getEvidenceList', {
      params: { conversionId: this.controller.args, ...params },
      ...inBackground,
    })
    if (!response.succeeded) void this.tabs.refreshInPlace() // somebody may have deleted the category
    return response
  }

  /** Opens a category in place of the one that is open; a second tap closes it. */
  toggle = ({ key }: EvidenceLibTypeEntity) => {
    const { tab } = this.tabs
    if (this.open[tab]?.key === key) {
      this.open[tab] = null
      return
    }
    const evidence = new PagedList<EvidenceLibKeywordsList, EvidenceLibEntity>(
      10,
      ({ pageNum, pageSize }) => this.getEvidenceSubList({ categoryId: key, pageNum, pageSize }),
      { rows: ({ keywordsList }) => keywordsList?.map((item) => observable(item)) ?? null },
    )
    this.open[tab] = { key, evidence }
    void this.controller.waitFor(evidence.reload())
  }

  private closeWhatIsGone = () => {
    for (const [tab, { isLoaded, rows }] of this.tabs.lists.entries())
      if (isLoaded && !rows.some(({ key }) => key === this.open[tab]?.key)) this.open[tab] = null
  }

  onRefresh = () => {
    const { tab, shown } = this.tabs
    this.open[tab] = null
    return shown.reload()
  }

  /** In the open category of the shown tab. */
  get openEvidence() {
    return this.open[this.tabs.tab]?.evidence
  }

  /** As the back end has it; undefined where it is gone, or can't be read. */
  async categoryNow(key: EvidenceLibTypeEntity['key']) {
    return (await this.getEvidenceList()).result?.find((one) => one.key === key)
  }

  /** Whether the library has such a category, with this evidence in it, as far as the back end says. */
  async hold(category: Partial<EvidenceLibTypeEntity>, evidence: Content[] = [], type: CategoryType | null = null) {
    const { result } = await this.getEvidenceList(type ? { categoryType: type.value, ...firstHundred } : {})
    const names = Object.keys(category) as (keyof EvidenceLibTypeEntity)[]
    const found = result?.find((one) => names.every((name) => one[name] === category[name]))
    if (!found || evidence.length === 0) return found !== undefined
    const { result: stored } = await this.getEvidenceSubList({ categoryId: found.key, ...firstHundred })
    return evidence.every((item) => stored?.keywordsList?.some((one) => isSameContent(one, item)))
  }

  /** Reads again what is shown, and leaves the user's place as it is. */
  refreshInPlace() {
    void this.tabs.refreshInPlace()
    for (const opened of this.open) void opened?.evidence.refreshInPlace()
  }
}
