import { observableRef } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { SpecialDetailEntity } from '../../../records/shop'
import type { SpecialDetailArguments } from '../shared/arguments'

export class SpecialDetailsController extends BaseController<SpecialDetailArguments> {
  @observableRef accessor topic: SpecialDetailEntity | null = null

  override onInit() {
    this.readPage(this.load)
  }

  load = async () => {
    const { result } = await this.getRequest(SpecialDetailEntity, `/appapi/mallTopic/${encodeURIComponent(this.args.topicId)}`)
    if (result) this.topic = result
  }
}
