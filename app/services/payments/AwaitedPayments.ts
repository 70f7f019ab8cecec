import { observable } from 'mobx'
import { accountStore } from '../../core/account/accountStore'
import { StorageManager } from '../../core/account/StorageManager'
import { AccountEnd, AppEvent, LoginSuccess, PaySuccess, StaleData } from '../../core/events'
import { showErrorToast, showTextToast } from '../../core/pages/toast'
import { app } from '../../platform/app'
import { type PaymentArea, paymentAreas } from './paymentAreas'

interface AwaitedPayment {
  place: PaymentArea['name']
  order: string
  /** The payment's own number, if it has one. Requests to the back end then use it instead of the order's. */
  number: string | null
  /** Whether the payment app has reported the order as paid; null until it has reported anything. */
  saidPaid: boolean | null
  /**
   * How many responses of the back end have not confirmed the payment since `saidPaid` changed. A stored time would be
   * unreliable, because the phone's clock can be wrong and the app can be closed.
   */
  denials: number
}

const storeName = 'payments'
const pollIntervalMs = 3000
const returnGraceMs = 15_000
/** After this many responses without a confirmation, which takes ten minutes, the payment is treated as not made. */
const maxDenials = 200

function readKept(): AwaitedPayment[] {
  const kept: AwaitedPayment[] = JSON.parse((accountStore.get(storeName) as string | null) ?? '[]')
  return kept.map((payment) => ({ ...payment, denials: payment.denials ?? 0 })) // older builds did not store `denials`
}

/** Makes open pages reload what the payment has changed. */
function notifyPages() {
  PaySuccess.fire('success')
  LoginSuccess.fire('refreshUserInfo')
}

/** A payment is no longer awaited. Unless `isPaid`, the order can be paid again. */
export const PaymentSettled = new AppEvent<{ place: PaymentArea['name']; order: string; isPaid: boolean }>()

/**
 * Payments that were passed to WeChat or Alipay, until the back end has confirmed or denied them. They survive closing the page
 * and the app. Meanwhile, the order can't be paid again.
 */
class AwaitedPayments {
  @observable private accessor list = readKept()
  private readonly asking = new Set<AwaitedPayment>()
  private timer = 0
  /** When the user last returned to the app. Infinite while they are away. */
  private backSince = performance.now()
  /** Payments that were settled as not paid. The payment app may still report one of them as paid. */
  private readonly givenUp = new Set<AwaitedPayment>()

  constructor() {
    AccountEnd.on(() => {
      this.list = []
      this.givenUp.clear()
    })
    app.onLifecycle((state) => {
      const isBack = state === 'resumed'
      this.backSince = isBack ? performance.now() : Number.POSITIVE_INFINITY
      if (isBack) this.askAll()
    })
    app.onOnline((isOnline) => isOnline && this.askAll())
    this.askAll() // payments that were awaited before a restart
  }

  /** Finds the payment for an order or, without `order`, any payment. */
  find = (place: PaymentArea['name'], order?: string) => this.list.find((one) => one.place === place && one.order === (order ?? one.order))

  /** Whether no payment for the order is awaited, so that the user may pay or change it. Otherwise shows a toast. */
  canPayOrChange = (place: PaymentArea['name'], order: string): boolean =>
    !this.find(place, order) || showErrorToast('支付结果确认中，请稍候')

  add({ place, order, number }: Pick<AwaitedPayment, 'place' | 'order' | 'number'>): AwaitedPayment {
    this.list.push({ place, order, number, saidPaid: null, denials: 0 })
    this.keep()
    return this.list.at(-1)!
  }

  /** Stores the report of the payment app. It does not settle the payment, but decides how long "not paid" may still change. */
  applyReport(payment: AwaitedPayment, saidPaid: boolean) {
    if (saidPaid && this.givenUp.delete(payment)) this.list.push(payment)
    if (!this.list.includes(payment)) return
    Object.assign(payment, { saidPaid, denials: 0 })
    this.keep()
    this.askAll()
  }

  askAll() {
    if (StorageManager.isLoggedIn) for (const payment of this.list) void this.ask(payment)
    else this.askLater() // the user may log in again
  }

  private askLater() {
    clearTimeout(this.timer)
    this.timer = window.setTimeout(() => !document.hidden && this.list.length > 0 && this.askAll(), pollIntervalMs)
  }

  private async ask(payment: AwaitedPayment) {
    if (this.asking.has(payment)) return
    this.asking.add(payment)
    const askedAt = performance.now() // a slow response describes the state at this time
    const isPaid = await paymentAreas.find(({ name }) => name === payment.place)!.isPaid(payment.number ?? payment.order)
    this.asking.delete(payment)
    if (!this.list.includes(payment)) return
    if (isPaid === undefined) return this.askLater()
    if (isPaid || this.isOver(payment, isPaid !== null, askedAt)) return this.settle(payment, isPaid)
    payment.denials++
    this.keep()
    this.askLater()
  }

  /**
   * Whether to stop waiting, although the payment is not confirmed. `isDenied`: the back end has answered "not paid". Otherwise
   * it has refused the request.
   */
  private isOver({ saidPaid, denials }: AwaitedPayment, isDenied: boolean, askedAt: number): boolean {
    const isLongBack = askedAt >= this.backSince + returnGraceMs // the user may have paid right before returning
    if (saidPaid === false) return isDenied || isLongBack
    return denials >= maxDenials || (saidPaid === null && isDenied && isLongBack)
  }

  private settle(payment: AwaitedPayment, isPaid: boolean | null) {
    this.list.splice(this.list.indexOf(payment), 1)
    if (!isPaid) this.givenUp.add(payment)
    this.keep()
    const hasFailed = isPaid === false && payment.saidPaid === false // otherwise the user may have paid
    showTextToast(isPaid ? '支付成功' : hasFailed ? '支付失败' : '支付结果无法确认，再次支付前请核对账单')
    if (isPaid) notifyPages()
    StaleData.fire() // the user may have left the page that started the payment
    PaymentSettled.fire({ place: payment.place, order: payment.order, isPaid: isPaid === true })
  }

  private keep() {
    void (this.list.length ? accountStore.set(storeName, JSON.stringify(this.list)) : accountStore.remove(storeName))
  }
}
export const awaitedPayments = new AwaitedPayments()
