import { BaseController } from '../../../core/BaseController'
import { multipart } from '../../../core/requests/multipart'
import { FeedbackDataEntity } from '../../../records/marketOrders'
import { Form } from '../../../ui/forms/Form'
import type { OrderId } from '../shared/changeOrder'
import { evidenceField, explanationField, reasonsField } from './disputeFields'

/** Complains about the lawyer who took an order. The page is opened with the order's id. */
export class BillFeedBackController extends BaseController<OrderId> {
  readonly order = this.remoteValue(FeedbackDataEntity, `/appapi/lawMarketFeedback/getFeedbackInfo/${this.args}`, { method: 'get' })

  readonly form = new Form(
    this,
    `complaint ${this.args}`,
    {
      feedbackTypes: reasonsField('投诉理由', () => this.order.value?.illegalTypes ?? [], { multiple: true }),
      content: explanationField('具体投诉原因', { hint: '请输入具体投诉原因（必填）', missing: '请填写投诉理由' }),
      files: evidenceField('files'),
    },
    { pack: (params) => multipart({ isAnonymity: '', lawMarketOrderId: this.args, ...params }) },
  )

  send = () => this.form.send('/appapi/lawMarketFeedback/add')
}
