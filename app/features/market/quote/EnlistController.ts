import { BaseController, type ChangeOptions } from '../../../core/BaseController'
import { showBillSureDialog } from '../../../ui/dialogs/showBillSureDialog'
import { Form } from '../../../ui/forms/Form'
import { amount, longText, onOff } from '../../../ui/forms/fields'
import { type OrderId, orderTells } from '../shared/changeOrder'
import { judgedByBackEnd } from '../shared/judgedByBackEnd'

/** As the back end counts what a price includes. */
const included = (title: string, name: string) => onOff(title, { sends: (isIncluded) => ({ [name]: isIncluded ? 1 : 0 }) })

/** A lawyer's offer to take an order. Is opened with the order's id. */
export class EnlistController extends BaseController<OrderId | undefined> {
  readonly form = new Form(
    this,
    `offer ${this.args}`,
    judgedByBackEnd({
      price: amount('报价(元)', { hint: '请输入价格', must: false }),
      isExpressFee: included('是否包含快递费用', 'isExpressFee'),
      isAdministrativeCharge: included('是否包含行政收费以及复印费用', 'isAdministrativeCharge'),
      isCarFare: included('是否包含交通费用', 'isCarFare'),
      priceDescription: longText('报价说明', { hint: '请输入报价说明', must: false }),
    }),
  )

  override submit(path: string, options: ChangeOptions<unknown>, doneText?: string) {
    const hasHappened = orderTells(this, this.args, ({ hasRecruited }) => hasRecruited === true)
    return super.submit(path, { ...options, hasHappened }, doneText)
  }

  offer = async () => {
    const hasArrived = await this.form.send('/appapi/lawMarketOrderRecruited/add', { lawMarketOrderId: this.args ?? null }, '')
    if (!hasArrived || this.isClosed) return
    await showBillSureDialog('发单人已收到您的报价，对方将根据您的报价情况决定是否与您联系，请耐性等待', '报价已提交', {
      sureText: '我知道了',
    })
    this.complete()
  }
}
