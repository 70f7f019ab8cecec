import { observable } from 'mobx'
import { accountStore } from '../../core/account/accountStore'
import { StorageManager } from '../../core/account/StorageManager'
import { AccountEnd, AppEvent, LoginSuccess, PaySuccess, StaleData } from '../../core/events'
import { showErrorToast, showTextToast } from '../../core/pages/toast'
import { app } from '../../platform/app'
import { type PaymentArea, paymentAreas } from './paymentAreas'

interface AwaitedPayment {
  area: PaymentArea['name']
  /** The order's number. */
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

function readStoredPayments(): AwaitedPayment[] {
  const storedPayments: StoredPayment[] = JSON.parse((accountStore.get(storeName) as string | null) ?? '[]')
  return storedPayments.map(({ place, order, number, saidPaid, denials = 0 }) => {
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
  @observable private accessor payments = readStoredPayments()
  private readonly paymentsInCheck = new Set<AwaitedPayment>()
  private timer = 0
  /** When the user last returned to the app. Infinite while they are away. */
  private returnedAt = performance.now()
  /** Payments that were settled as not paid. The payment app may still report one of them as paid. */
  private readonly settledAsUnpaid = new Set<AwaitedPayment>()

  constructor() {
    AccountEnd.on(() => {
      this.payments = []
      this.settledAsUnpaid.clear()
    })
    app.onLifecycle((state) => {
      const isResumed = state === 'resumed'
      this.returnedAt = isResumed ? performance.now() : Number.POSITIVE_INFINITY
      if (isResumed) this.checkAll()
    })
    app.onOnline((isOnline) => isOnline && this.checkAll())
  }

  /** Finds the payment for an order or, without `order`, any payment. */
  find = (area: PaymentArea['name'], order?: string) =>
    this.payments.find((payment) => payment.area === area && payment.order === (order ?? payment.order))

  /** Whether no payment for the order is awaited, so that the user may pay or change it. Otherwise shows a toast. */
  canPayOrChange = (area: PaymentArea['name'], order: string): boolean =>
    !this.find(area, order) || showErrorToast('支付结果确认中，请稍候')

  add({ area, order, number }: Pick<AwaitedPayment, 'area' | 'order' | 'number'>): AwaitedPayment {
    this.payments.push({ area, order, number, report: null, denials: 0 })
    this.storePayments()
    return this.payments.at(-1)!
  }

  /** Stores the report of the payment app. Only the back end settles a payment, but the report decides how long the app waits for that. */
  applyReport(payment: AwaitedPayment, report: 'paid' | 'unpaid') {
    if (report === 'paid' && this.settledAsUnpaid.delete(payment)) this.payments.push(payment)
    if (!this.payments.includes(payment)) return
    Object.assign(payment, { report, denials: 0 })
    this.storePayments()
    this.checkAll()
  }

  /** Checks all payments now, and then regularly until none is awaited. All calls share one timer. */
  checkAll() {
    if (StorageManager.isLoggedIn) for (const payment of this.payments) void this.check(payment)
    else this.checkLater() // the user may log in again
  }

  private checkLater() {
    clearTimeout(this.timer)
    this.timer = window.setTimeout(() => !document.hidden && this.payments.length > 0 && this.checkAll(), pollIntervalMs)
  }

  private async check(payment: AwaitedPayment) {
    if (this.paymentsInCheck.has(payment)) return
    this.paymentsInCheck.add(payment)
    const checkedAt = performance.now() // a slow response describes the state at this time
    const verdict = await paymentAreas.find(({ name }) => name === payment.area)!.check(payment.number ?? payment.order)
    this.paymentsInCheck.delete(payment)
    if (!this.payments.includes(payment)) return
    if (verdict === 'unreachable') return this.checkLater()
    if (verdict === 'paid' || this.shouldStopWaiting(payment, verdict, checkedAt)) return this.settle(payment, verdict)
    payment.denials++
    this.storePayments()
    this.checkLater()
  }

  /** Whether to stop waiting, although the back end has not confirmed the payment. */
  private shouldStopWaiting({ report, denials }: AwaitedPayment, verdict: 'unpaid' | 'refused', checkedAt: number): boolean {
    const hasReturnedLongAgo = checkedAt >= this.returnedAt + returnGraceMs // the user may have paid right before returning
    if (report === 'unpaid') return verdict === 'unpaid' || hasReturnedLongAgo
    if (report === null && verdict === 'unpaid' && hasReturnedLongAgo) return true
    return denials >= maxDenials
  }

  private settle(payment: AwaitedPayment, verdict: 'paid' | 'unpaid' | 'refused') {
    const isPaid = verdict === 'paid'
    this.payments.splice(this.payments.indexOf(payment), 1)
    if (!isPaid) this.settledAsUnpaid.add(payment)
    this.storePayments()
    const hasFailed = verdict === 'unpaid' && payment.report === 'unpaid' // otherwise the user may have paid
    showTextToast(isPaid ? '支付成功' : hasFailed ? '支付失败' : '支付结果无法确认，再次支付前请核对账单')
    if (isPaid) notifyPages()
    StaleData.fire() // refreshes lists, because the user may have left the page that started the payment
    PaymentSettled.fire({ area: payment.area, order: payment.order, isPaid })
  }

  private storePayments() {
    void (this.payments.length ? accountStore.set(storeName, JSON.stringify(this.payments.map(toStored))) : accountStore.remove(storeName))
  }
}
export const awaitedPayments = new AwaitedPayments()
