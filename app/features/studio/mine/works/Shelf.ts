import { observableRef } from 'mobx'
import type { BaseController } from '../../../../core/BaseController'
import type { RowOf } from '../../../../core/lists/answers'
import type { PagedList } from '../../../../core/lists/PagedList'
import type { AiServiceEntity } from '../../../../records/digitalHuman'
import type { Kind } from '../../../../records/mapping'

/** The user's works of one kind, which can be filtered by service. */
export class Shelf<Answer = any> {
  @observableRef accessor service: AiServiceEntity | null = null
  readonly list: PagedList<RowOf<Answer>, Answer>

  constructor(controller: BaseController<any>, kind: Kind<Answer>, path: string, more: object = {}) {
    this.list = controller.pagesOf(kind, path, { by: () => ({ ...more, platformServiceId: this.service?.id ?? null }) })
  }

  /** Filters by a service. Choosing the same one again removes the filter. */
  choose(service: AiServiceEntity) {
    this.service = this.service === service ? null : service
    return this.list.reload()
  }

  /** Refreshes the list. If it has been shown before, it keeps the scroll position. */
  show = () => (this.list.isLoaded ? this.list.refreshInPlace() : this.list.reload())
}
