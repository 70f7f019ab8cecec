import { BaseController } from '../../../core/BaseController'
import { multipart } from '../../../core/requests/multipart'
import { Form } from '../../../ui/forms/Form'
import { createOrderCheck, type OrderId } from '../shared/changeOrder'
import { isBeingRefunded } from '../shared/marketOrderState'
import { evidenceField, explanationField, reasonsField } from './disputeFields'

const refundReasons = ['更换律师', '律师变更价格', '未完成订单'].map((label) => ({ label, value: label }))

/** A refund request for an order. The page is opened with the order's id. */
export class BillRefundController extends BaseController<OrderId> {
  readonly form = new Form(
    this,
    `refund ${this.args}`,
    {
      instructions: reasonsField('申请理由', () => refundReasons),
      reason: explanationField('申请说明', { hint: '请输入说明您的退款理由（至少15个字）', missing: '请填写退款理由' }),
      evidenceFiles: evidenceField('evidenceFiles', '（与律师达成共识的证明材料）'),
    },
    {
      pack: ({ instructions, ...rest }) => multipart({ id: this.args, instructions: String(instructions), ...rest }),
      hasHappened: createOrderCheck(this, this.args, isBeingRefunded),
    },
  )

  send = () => this.form.send('/appapi/lawMarketOrder/refund')
}
