import { observableRef } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { multipart } from '../../../core/requests/multipart'
import { FeedbackDataEntity } from '../../../records/marketOrders'
import { Form } from '../../../ui/forms/Form'
import type { OrderId } from '../shared/changeOrder'
import { evidence, explanation, reasons } from './disputeFields'

/** Complains about the lawyer who took an order. Is opened with the order's id. */
export class BillFeedBackController extends BaseController<OrderId> {
  @observableRef accessor feedbackData: FeedbackDataEntity | null = null

  readonly form = new Form(
    this,
    `complaint ${this.args}`,
    {
      feedbackTypes: reasons('投诉理由', () => this.feedbackData?.illegalTypes ?? [], { several: true }),
      content: explanation('具体投诉原因', { hint: '请输入具体投诉原因（必填）', missing: '请填写投诉理由' }),
      files: evidence('files'),
    },
    { pack: (sent) => multipart({ isAnonymity: '', lawMarketOrderId: this.args, ...sent }) },
  )

  override onInit() {
    this.readPage(async () => {
      const { result } = await this.getRequest(FeedbackDataEntity, `/appapi/lawMarketFeedback/getFeedbackInfo/${this.args}`)
      this.feedbackData = result ?? this.feedbackData
    })
  }

  send = () => this.form.send('/appapi/lawMarketFeedback/add')
}
