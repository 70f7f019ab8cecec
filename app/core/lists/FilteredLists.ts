import { observable } from 'mobx'
import { writeJson } from '../../records/json'
import type { BaseController } from '../BaseController'
import type { PagedList } from './PagedList'

/** A list with its filter, or several side by side, one to a tab, with one filter for all of them. */
export class FilteredLists<Item, Filter extends object> {
  @observable accessor tab: number
  readonly filter: Filter
  readonly lists: PagedList<Item, any>[]
  /** The filter as it was when the lists were last asked for by it. */
  private searched: string
  private stopWaiting = () => {}

  constructor(
    private readonly controller: BaseController<any>,
    private readonly startingFilter: Filter,
    /** Called once: what a list takes out of the filter outside its `by` stays as it began. */
    listsBy: (filter: Filter) => PagedList<Item, any>[],
    { tab = 0 } = {},
  ) {
    this.tab = tab
    this.filter = observable({ ...startingFilter })
    this.searched = writeJson(this.filter)
    this.lists = listsBy(this.filter)
    for (const list of this.lists) list.isShown = () => list === this.shown
  }

  get shown() {
    return this.lists[this.tab]!
  }

  /**
   * What is listed moves on from tab to tab, so each is read anew; one that has been seen before keeps the user's place. A
   * filter that was changed counts from here on for all tabs, also when nobody has searched by it.
   */
  selectTab = (tab: number) => {
    this.tab = tab
    if (this.searched !== writeJson(this.filter)) return void this.search()
    const { isLoaded, isReadBySwipe, status, refreshInPlace, reloaded } = this.shown
    const isComing = isReadBySwipe || (status === 'reloading' && !isLoaded)
    void this.waitFor(isComing ? reloaded() : refreshInPlace())
  }

  refreshInPlace = () => this.shown.refreshInPlace()

  /** Reads the shown list by the filter as it is now; those of the other tabs follow when they are shown. */
  search = () => {
    this.searched = writeJson(this.filter)
    for (const list of this.lists) if (list !== this.shown) list.clear()
    return this.waitFor(this.shown.reload())
  }

  /** What is listed stays until somebody searches. */
  clearFilter = () => void Object.assign(this.filter, this.startingFilter)

  reset = () => {
    this.clearFilter()
    return this.search()
  }

  /** Until the user asks for something else: they wait for what is shown alone. */
  private waitFor(work: Promise<unknown>) {
    this.stopWaiting()
    const { promise: stopped, resolve } = Promise.withResolvers<void>()
    this.stopWaiting = resolve
    return this.controller.waitFor(Promise.race([work, stopped]))
  }
}
