import { BaseController } from '../../../core/BaseController'
import { showBillSureDialog } from '../../../ui/dialogs/showBillSureDialog'
import { Form } from '../../../ui/forms/Form'
import { amount, longText, toggleAsNumber } from '../../../ui/forms/fields'
import { createOrderCheck, type OrderId, orderSubject } from '../shared/changeOrder'

const nextSteps = '发单人已收到您的报价，对方将根据您的报价情况决定是否与您联系，请耐心等待'

/** A lawyer's offer to take an order. The page is opened with the order's id. */
export class EnlistController extends BaseController<OrderId | undefined> {
  readonly form = new Form(
    this,
    `offer ${this.args}`,
    {
      price: amount('报价(元)', { hint: '请输入价格', must: false }),
      isExpressFee: toggleAsNumber('是否包含快递费用', 'isExpressFee'),
      isAdministrativeCharge: toggleAsNumber('是否包含行政收费以及复印费用', 'isAdministrativeCharge'),
      isCarFare: toggleAsNumber('是否包含交通费用', 'isCarFare'),
      priceDescription: longText('报价说明', { hint: '请输入报价说明', must: false }),
    },
    { subject: orderSubject(this.args), hasHappened: createOrderCheck(this, this.args, ({ hasRecruited }) => hasRecruited === true) },
  )

  /** Resolves to whether the offer was made, after the lawyer has closed the dialog about the next steps. */
  offer = async () => {
    const isSent = await this.form.send('/appapi/lawMarketOrderRecruited/add', { lawMarketOrderId: this.args ?? null }, '')
    if (isSent && !this.isClosed) await showBillSureDialog(nextSteps, '报价已提交', { sureText: '我知道了' })
    return isSent
  }
}
