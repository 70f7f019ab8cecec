import { observableShallow } from 'mobx'
import { BaseController, quietly } from '../../../core/BaseController'
import { showTextToast } from '../../../core/pages/toast'
import { chat, type Message } from '../../../platform/chat'
import { any, text } from '../../../records/mapping'
import { readObject } from '../../../services/readObject'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'
import { TipKind } from './tips/TipKind'

/** What the cards of an open chat ask of the back end. */
export class CardsController extends BaseController {
  /** By order number. Anybody can send a card, so only the back end says what is paid. */
  @observableShallow accessor paidPayOrders = new Set<string>()
  /** The orders whose cards were shown, and whether each has been asked about. */
  private readonly payOrders = new Map<string, boolean>()

  override onInit() {
    this.untilClosed(chat.onMessages({ new: this.follow }))
    this.untilClosed(chat.onSession({ connected: this.askAgain }))
  }

  /** Each order is asked about once, unless no answer has come. */
  getOrderStatus = async (orderSn: string) => {
    if (this.payOrders.get(orderSn)) return
    this.payOrders.set(orderSn, true)
    const { succeeded, dataString } = await this.getRequest(text, '/appapi/groupPay/getOrderStatus', { params: { orderSn }, ...quietly })
    if (dataString === '1') this.paidPayOrders.add(orderSn)
    if (!succeeded) this.payOrders.set(orderSn, false)
  }

  receiveMallCoupon = async (couponId: number | bigint) => {
    const path = `/appapi/mallCoupon/receive/${encodeURIComponent(String(couponId))}`
    const { succeeded, msg } = await this.change(any, path)
    if (succeeded) showTextToast(msg || '领取成功')
  }

  withdrawPay = async (orderSn: string) => {
    const asks = () => showSelectDialogNew('是否撤销该支付申请', { title: '提示', isDangerous: true })
    const params = { consultId: null, answerId: null, seatId: null, orderSn }
    await this.submit('/appapi/legal/consult/withdrawPay', { asks, params })
  }

  /** Somebody has paid, for one of the orders that were still open. */
  private follow = ({ customElem }: Message) => {
    if (readObject(customElem?.data)?.msgBizType === TipKind.paid) this.askAgain()
  }

  private askAgain = () => {
    for (const orderSn of this.payOrders.keys()) {
      if (this.paidPayOrders.has(orderSn)) continue
      this.payOrders.set(orderSn, false)
      void this.getOrderStatus(orderSn)
    }
  }
}
