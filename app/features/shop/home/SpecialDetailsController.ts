import { BaseController } from '../../../core/BaseController'
import { SpecialDetailEntity } from '../../../records/shop'
import type { SpecialDetailArguments } from '../shared/arguments'

export class SpecialDetailsController extends BaseController<SpecialDetailArguments> {
  readonly topic = this.answerOf(SpecialDetailEntity, `/appapi/mallTopic/${encodeURIComponent(this.args.topicId)}`, { method: 'get' })
}
