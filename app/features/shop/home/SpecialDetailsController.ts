import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { wait } from '../../../platform/wait'
import { SpecialDetailEntity } from '../../../records/shop'
import type { SpecialDetailArguments } from '../shared/arguments'

const maxImageWaitMs = 1500

export class SpecialDetailsController extends BaseController<SpecialDetailArguments> {
  readonly topic = this.remoteValue(SpecialDetailEntity, `/appapi/mallTopic/${encodeURIComponent(this.args.topicId)}`, {
    method: 'get',
    onLoaded: () => wait(maxImageWaitMs).then(this.showGoods),
  })
  /** True once the article's images have loaded, or after `maxImageWaitMs`. */
  @observable accessor canShowGoods = false

  showGoods = () => {
    this.canShowGoods = true
  }
}
