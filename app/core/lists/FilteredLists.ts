import { observable } from 'mobx'
import { writeJson } from '../../records/json'
import type { BaseController } from '../BaseController'
import type { PagedList } from './PagedList'

/** One or more lists, one per tab, that share a filter. Pass `{}` as `startingFilter` if there is nothing to filter by. */
export class FilteredLists<Item, Filter extends object> {
  @observable accessor tab: number
  readonly filter: Filter
  readonly lists: PagedList<Item, any>[]
  /** The filter of the last search, as JSON. */
  private searchedFilter: string
  private stopLoadingIndicator = () => {}

  constructor(
    private readonly controller: BaseController<any>,
    private readonly startingFilter: Filter,
    /**
     * Returns a list for each tab. `filter` returns the current filter. Call it only when a list loads, because the filter does
     * not exist yet while the lists are created.
     */
    createLists: (filter: () => Filter) => PagedList<Item, any>[],
    { tab = 0 } = {},
  ) {
    this.tab = tab
    this.lists = createLists(() => this.filter)
    // Created after the lists, so that no list can keep a copy of the filter's initial values.
    this.filter = observable({ ...startingFilter })
    this.searchedFilter = writeJson(this.filter)
    for (const list of this.lists) list.isShown = () => list === this.shownList
  }

  get shownList() {
    return this.lists[this.tab]!
  }

  /**
   * Refreshes the tab's list on every switch, because rows move between tabs. A changed filter is applied to all tabs, even if
   * the user has not pressed search.
   */
  selectTab = (tab: number) => {
    this.tab = tab
    if (this.searchedFilter !== writeJson(this.filter)) return void this.search()
    const { isLoaded, isLoadingBySwipe, status, refreshInPlace, waitForReload } = this.shownList
    const isFirstLoad = isLoadingBySwipe || (status === 'reloading' && !isLoaded)
    void this.showLoadingDuring(isFirstLoad ? waitForReload() : refreshInPlace())
  }

  refreshInPlace = () => this.shownList.refreshInPlace()

  /** Reloads the shown list with the current filter. The other lists are cleared, and reload when their tab is selected. */
  search = () => {
    this.searchedFilter = writeJson(this.filter)
    for (const list of this.lists) if (list !== this.shownList) list.clear()
    return this.showLoadingDuring(this.shownList.reload())
  }

  /** Resets the filter without searching: the shown rows stay. */
  clearFilter = () => void Object.assign(this.filter, this.startingFilter)

  reset = () => {
    this.clearFilter()
    return this.search()
  }

  /** Shows the loading indicator until `work` ends or the next call begins. */
  private showLoadingDuring(work: Promise<unknown>) {
    this.stopLoadingIndicator()
    const { promise: stopped, resolve } = Promise.withResolvers<void>()
    this.stopLoadingIndicator = resolve
    return this.controller.showLoadingDuring(Promise.race([work, stopped]))
  }
}
