import { observableRef } from 'mobx'
import type { BaseController } from '../../../../core/BaseController'
import type { RowOf } from '../../../../core/lists/listResponse'
import type { PagedList } from '../../../../core/lists/PagedList'
import type { AiServiceEntity } from '../../../../records/digitalHuman'
import type { Schema } from '../../../../records/mapping'

/** The user's works of one kind, which can be filtered by service. */
export class WorkList<Data = any> {
  @observableRef accessor service: AiServiceEntity | null = null
  readonly list: PagedList<RowOf<Data>, Data>

  constructor(controller: BaseController<any>, schema: Schema<Data>, path: string, extraParams: object = {}) {
    this.list = controller.pagesOf(schema, path, { getParams: () => ({ ...extraParams, platformServiceId: this.service?.id ?? null }) })
  }

  /** Filters by a service. Choosing the same one again removes the filter. */
  choose(service: AiServiceEntity) {
    this.service = this.service === service ? null : service
    return this.list.reload()
  }

  /** Refreshes the list. If it has been shown before, it keeps the scroll position. */
  show = () => (this.list.isLoaded ? this.list.refreshInPlace() : this.list.reload())
}
