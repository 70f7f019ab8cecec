import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { wait } from '../../../platform/wait'
import { SpecialDetailEntity } from '../../../records/shop'
import type { SpecialDetailArguments } from '../shared/arguments'

const picturesWithinMs = 1500

export class SpecialDetailsController extends BaseController<SpecialDetailArguments> {
  readonly topic = this.answerOf(SpecialDetailEntity, `/appapi/mallTopic/${encodeURIComponent(this.args.topicId)}`, {
    method: 'get',
    take: () => wait(picturesWithinMs).then(this.showGoods),
  })
  /** The text above them has its height, as far as that is worth waiting for. */
  @observable accessor hasGoodsPlace = false

  showGoods = () => {
    this.hasGoodsPlace = true
  }
}
