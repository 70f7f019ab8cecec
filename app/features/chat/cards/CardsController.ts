import { observableShallow } from 'mobx'
import { BaseController, quietly } from '../../../core/BaseController'
import { showTextToast } from '../../../core/pages/toast'
import { chat, type Message } from '../../../platform/chat'
import { any, text } from '../../../records/mapping'
import { readJsonObject } from '../../../services/readJsonObject'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'
import { TipKind } from './tips/TipKind'

/** Sends the requests of the cards in an open chat. */
export class CardsController extends BaseController {
  /** Numbers of the orders that the back end reports as paid. Messages don't count, because any user can claim a payment. */
  @observableShallow accessor paidPayOrders = new Set<string>()
  /** The orders of the shown messages, by number. The value is false if the status has to be requested again. */
  private readonly shownOrders = new Map<string, boolean>()

  override onInit() {
    this.addCleanup(chat.onMessages({ new: this.handleNewMessage }))
    this.addCleanup(chat.onSession({ connected: this.checkUnpaidOrders }))
  }

  /** Requests the status of an order once. Only `checkUnpaidOrders` and a failure allow another request. */
  getOrderStatus = async (orderSn: string) => {
    if (this.shownOrders.get(orderSn)) return
    this.shownOrders.set(orderSn, true)
    const { succeeded, dataString } = await this.getRequest(text, '/appapi/groupPay/getOrderStatus', { params: { orderSn }, ...quietly })
    if (dataString === '1') this.paidPayOrders.add(orderSn)
    if (!succeeded) this.shownOrders.set(orderSn, false)
  }

  receiveMallCoupon = async (couponId: number | bigint) => {
    const path = `/appapi/mallCoupon/receive/${encodeURIComponent(String(couponId))}`
    const { succeeded, msg } = await this.change(any, path)
    if (succeeded) showTextToast(msg || '领取成功')
  }

  withdrawPay = async (orderSn: string) => {
    const confirm = () => showSelectDialogNew('是否撤销该支付申请', { title: '提示', isDangerous: true })
    const params = { consultId: null, answerId: null, seatId: null, orderSn }
    await this.submit('/appapi/legal/consult/withdrawPay', { confirm, params })
  }

  /** A payment message does not name its order, so all unpaid orders are checked again. */
  private handleNewMessage = ({ customElem }: Message) => {
    if (readJsonObject(customElem?.data)?.msgBizType === TipKind.paid) this.checkUnpaidOrders()
  }

  private checkUnpaidOrders = () => {
    for (const orderSn of this.shownOrders.keys()) {
      if (this.paidPayOrders.has(orderSn)) continue
      this.shownOrders.set(orderSn, false)
      void this.getOrderStatus(orderSn)
    }
  }
}
