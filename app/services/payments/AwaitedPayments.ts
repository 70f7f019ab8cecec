import { observable } from 'mobx'
import { accountStore } from '../../core/account/accountStore'
import { StorageManager } from '../../core/account/StorageManager'
import { AccountEnd, AppEvent, LoginSuccess, PaySuccess, StaleData } from '../../core/events'
import { showErrorToast, showTextToast } from '../../core/pages/toast'
import { app } from '../../platform/app'
import { type PaymentArea, paymentAreas } from './paymentAreas'

interface AwaitedPayment {
  area: PaymentArea['name']
  order: string
  /** The payment's own number, if it has one. Requests to the back end then use it instead of the order's. */
  number: string | null
  /** What the payment app has reported; null until it has reported anything. */
  report: 'paid' | 'unpaid' | null
  /**
   * How many responses of the back end have not confirmed the payment since `report` changed. A stored time would be
   * unreliable, because the phone's clock can be wrong and the app can be closed.
   */
  denials: number
}

/** How a payment is stored. Don't rename these fields, because after a rollback an older build has to read them. */
interface StoredPayment {
  place: PaymentArea['name']
  order: string
  number: string | null
  saidPaid: boolean | null
  denials?: number // missing in payments from older builds
}

const storeName = 'payments'
const pollIntervalMs = 3000
const returnGraceMs = 15_000
/** After this many responses without a confirmation, which takes ten minutes, the payment is treated as not made. */
const maxDenials = 200

function readKept(): AwaitedPayment[] {
  const kept: StoredPayment[] = JSON.parse((accountStore.get(storeName) as string | null) ?? '[]')
  return kept.map(({ place, order, number, saidPaid, denials = 0 }) => {
    const report = saidPaid === null ? null : saidPaid ? 'paid' : 'unpaid'
    return { area: place, order, number, report, denials }
  })
}

function toStored({ area, order, number, report, denials }: AwaitedPayment): StoredPayment {
  return { place: area, order, number, saidPaid: report === null ? null : report === 'paid', denials }
}

/** Makes open pages reload what the payment has changed. */
function notifyPages() {
  PaySuccess.fire('success')
  LoginSuccess.fire('refreshUserInfo')
}

/** A payment is no longer awaited. Unless `isPaid`, the order can be paid again. */
export const PaymentSettled = new AppEvent<{ area: PaymentArea['name']; order: string; isPaid: boolean }>()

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
  }

  /** Finds the payment for an order or, without `order`, any payment. */
  find = (area: PaymentArea['name'], order?: string) => this.list.find((one) => one.area === area && one.order === (order ?? one.order))

  /** Whether no payment for the order is awaited, so that the user may pay or change it. Otherwise shows a toast. */
  canPayOrChange = (area: PaymentArea['name'], order: string): boolean =>
    !this.find(area, order) || showErrorToast('支付结果确认中，请稍候')

  add({ area, order, number }: Pick<AwaitedPayment, 'area' | 'order' | 'number'>): AwaitedPayment {
    this.list.push({ area, order, number, report: null, denials: 0 })
    this.keep()
    return this.list.at(-1)!
  }

  /** Stores the report of the payment app. It does not settle the payment, but decides how long "not paid" may still change. */
  applyReport(payment: AwaitedPayment, report: 'paid' | 'unpaid') {
    if (report === 'paid' && this.givenUp.delete(payment)) this.list.push(payment)
    if (!this.list.includes(payment)) return
    Object.assign(payment, { report, denials: 0 })
    this.keep()
    this.askAll()
  }

  /** Checks all payments now, and then regularly until none is awaited. All calls share one timer. */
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
    const verdict = await paymentAreas.find(({ name }) => name === payment.area)!.check(payment.number ?? payment.order)
    this.asking.delete(payment)
    if (!this.list.includes(payment)) return
    if (verdict === 'unreachable') return this.askLater()
    if (verdict === 'paid' || this.isOver(payment, verdict, askedAt)) return this.settle(payment, verdict)
    payment.denials++
    this.keep()
    this.askLater()
  }

  /** Whether to stop waiting, although the back end has not confirmed the payment. */
  private isOver({ report, denials }: AwaitedPayment, verdict: 'unpaid' | 'refused', askedAt: number): boolean {
    const isLongBack = askedAt >= this.backSince + returnGraceMs // the user may have paid right before returning
    if (report === 'unpaid') return verdict === 'unpaid' || isLongBack
    if (report === null && verdict === 'unpaid' && isLongBack) return true
    return denials >= maxDenials
  }

  private settle(payment: AwaitedPayment, verdict: 'paid' | 'unpaid' | 'refused') {
    const isPaid = verdict === 'paid'
    this.list.splice(this.list.indexOf(payment), 1)
    if (!isPaid) this.givenUp.add(payment)
    this.keep()
    const hasFailed = verdict === 'unpaid' && payment.report === 'unpaid' // otherwise the user may have paid
    showTextToast(isPaid ? '支付成功' : hasFailed ? '支付失败' : '支付结果无法确认，再次支付前请核对账单')
    if (isPaid) notifyPages()
    StaleData.fire() // the user may have left the page that started the payment
    PaymentSettled.fire({ area: payment.area, order: payment.order, isPaid })
  }

  private keep() {
    void (this.list.length ? accountStore.set(storeName, JSON.stringify(this.list.map(toStored))) : accountStore.remove(storeName))
  }
}
export const awaitedPayments = new AwaitedPayments()
