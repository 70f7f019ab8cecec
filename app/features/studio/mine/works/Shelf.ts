import { observableRef } from 'mobx'
import type { BaseController } from '../../../../core/BaseController'
import type { RowOf } from '../../../../core/lists/answers'
import type { PagedList } from '../../../../core/lists/PagedList'
import type { AiServiceEntity } from '../../../../records/digitalHuman'
import type { Kind } from '../../../../records/mapping'

/** What a user has made of one kind, all of it or by one service. */
export class Shelf<Answer = any> {
  @observableRef accessor service: AiServiceEntity | null = null
  readonly list: PagedList<RowOf<Answer>, Answer>

  constructor(controller: BaseController<any>, kind: Kind<Answer>, path: string, more: object = {}) {
    this.list = controller.pagesOf(kind, path, { by: () => ({ ...more, platformServiceId: this.service?.id ?? null }) })
  }

  /** The chosen one again means all. */
  choose(service: AiServiceEntity) {
    this.service = this.service === service ? null : service
    return this.list.reload()
  }

  /** What has been shown before keeps the reader's place. */
  show = () => (this.list.isLoaded ? this.list.refreshInPlace() : this.list.reload())
}
