import { autorun, observable, observableShallow } from 'mobx'
import { type BaseController, quietly, type RequestVisibility, withoutIndicator } from '../../../../core/BaseController'
import { StaleData } from '../../../../core/events'
import { FilteredLists } from '../../../../core/lists/FilteredLists'
import { PagedList, type PageQuery } from '../../../../core/lists/PagedList'
import { EvidenceLibEntity, type EvidenceLibKeywordsList, EvidenceLibTypeEntity } from '../../../../records/evidence'
import { list } from '../../../../records/mapping'
import type { Debtor } from './CategoryForm'
import { type CategoryType, categoryTypeList } from './CategoryType'

/** An open category, with the evidence that was loaded. */
export interface OpenCategory {
  key: EvidenceLibTypeEntity['key']
  evidence: PagedList<EvidenceLibKeywordsList, EvidenceLibEntity>
}

const firstHundred = { pageNum: 1, pageSize: 100 }

type Content = Pick<EvidenceLibKeywordsList, 'evidenceContent'>
/** A file is sent as a path in the storage, but comes back as a URL. */
const isSameContent = ({ evidenceContent: stored }: Content, { evidenceContent: sent }: Content) =>
  stored === sent || stored?.endsWith(`/${encodeURI(sent ?? '')}`)

interface CategoryFilter {
  debtor: Debtor | null
  /** The text in the search bar. "重置" does not reset it. */
  searchKey?: string
}

/** The categories of each tab, and the evidence in those that are open. */
export class CategoryLists {
  /** The open category of each tab, or null. */
  @observableShallow accessor openCategories: (OpenCategory | null)[] = categoryTypeList.map(() => null)

  readonly tabs: FilteredLists<EvidenceLibTypeEntity, CategoryFilter>

  constructor(private readonly controller: BaseController<string>) {
    this.tabs = new FilteredLists(controller, { debtor: null } as CategoryFilter, (filter) =>
      categoryTypeList.map(({ value: categoryType }) => {
        const getParams = () => ({ bondDebtorId: filter().debtor?.id ?? null, searchKey: filter().searchKey ?? '' })
        const readCategories = (_page: PageQuery, params: object) => this.getEvidenceList({ categoryType, ...firstHundred, ...params })
        return new PagedList<EvidenceLibTypeEntity>(100, readCategories, { getParams, hasMore: () => false })
      }),
    )
    controller.addCleanup(autorun(this.closeDeleted))
    controller.addCleanup(StaleData.on(() => this.refreshInPlace()))
  }

  /** Without `params`, reads all categories of the group. */
  getEvidenceList(params: object = {}, visibility: RequestVisibility = withoutIndicator) {
    return this.controller.getRequest(list(EvidenceLibTypeEntity), '/appapi/evidence/base/optionsList', {
      params: { conversationId: this.controller.args, ...params },
      ...visibility,
    })
  }

  private async getEvidenceSubList(params: object) {
    const response = await this.controller.getRequest(EvidenceLibEntity, '/appapi/evidence/base/getEvidenceList', {
      params: { conversionId: this.controller.args, ...params },
      ...withoutIndicator,
    })
    if (!response.succeeded) void this.tabs.refreshInPlace() // a colleague may have deleted the category
    return response
  }

  /** Opens a category and closes the one that was open. Closes the category if it is already open. */
  toggle = ({ key }: EvidenceLibTypeEntity) => {
    const { tab } = this.tabs
    if (this.openCategories[tab]?.key === key) {
      this.openCategories[tab] = null
      return
    }
    const evidence = new PagedList<EvidenceLibKeywordsList, EvidenceLibEntity>(
      10,
      ({ pageNum, pageSize }) => this.getEvidenceSubList({ categoryId: key, pageNum, pageSize }),
      { getRows: ({ keywordsList }) => keywordsList?.map((item) => observable(item)) ?? null },
    )
    this.openCategories[tab] = { key, evidence }
    void this.controller.showLoadingDuring(evidence.reload())
  }

  private closeDeleted = () => {
    for (const [tab, { isLoaded, rows }] of this.tabs.lists.entries())
      if (isLoaded && !rows.some(({ key }) => key === this.openCategories[tab]?.key)) this.openCategories[tab] = null
  }

  onRefresh = () => {
    const { tab, shownList } = this.tabs
    this.openCategories[tab] = null
    return shownList.reload()
  }

  /** The evidence in the open category of the shown tab. */
  get currentEvidence() {
    return this.openCategories[this.tabs.tab]?.evidence
  }

  /** Reads a category again. Resolves to null if the category is gone, or to undefined if it can't be read. */
  async reloadCategory(key: EvidenceLibTypeEntity['key']) {
    const { succeeded, result } = await this.getEvidenceList({}, quietly)
    if (!succeeded) return undefined
    const category = result?.find((row) => row.key === key) ?? null
    if (!category) void this.tabs.refreshInPlace()
    return category
  }

  /** Whether the back end has a category with these data that contains this evidence. */
  async hasEvidence(category: Partial<EvidenceLibTypeEntity>, evidence: Content[], type: CategoryType | null = null) {
    const { result } = await this.getEvidenceList(type ? { categoryType: type.value, ...firstHundred } : {}, quietly)
    const names = Object.keys(category) as (keyof EvidenceLibTypeEntity)[]
    const storedCategory = result?.find((row) => names.every((name) => row[name] === category[name]))
    if (!storedCategory || evidence.length === 0) return storedCategory !== undefined
    const { result: storedEvidence } = await this.getEvidenceSubList({ categoryId: storedCategory.key, ...firstHundred })
    return evidence.every((item) => storedEvidence?.keywordsList?.some((storedItem) => isSameContent(storedItem, item)))
  }

  /** Refreshes the categories of the shown tab and the evidence in all open categories. Keeps the scroll position. */
  refreshInPlace() {
    void this.tabs.refreshInPlace()
    for (const openCategory of this.openCategories) void openCategory?.evidence.refreshInPlace()
  }
}
