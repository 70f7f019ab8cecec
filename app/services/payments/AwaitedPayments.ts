import { observable } from 'mobx'
import { accountStore } from '../../core/account/accountStore'
import { StorageManager } from '../../core/account/StorageManager'
import { AccountEnd, AppEvent, LateChange, LoginSuccess, PaySuccess } from '../../core/events'
import { refuse, showTextToast } from '../../core/pages/toast'
import { app } from '../../platform/app'
import { type Place, places } from './places'

interface AwaitedPayment {
  place: Place['name']
  order: string
  /** The payment's own number, where it has one: by it the back end is asked. */
  number: string | null
  /** What the payment app has said of it; null while that is silent. */
  saidPaid: boolean | null
  /** How often the back end has said no since then. A time would not do: the phone's clock can be wrong, and the app can end. */
  denials: number
}

const storeName = 'payments'
const askAgainMs = 3000
const aWhileMs = 15_000
/** So many take ten minutes. */
const mostDenials = 200

function readKept(): AwaitedPayment[] {
  const kept: AwaitedPayment[] = JSON.parse((accountStore.get(storeName) as string | null) ?? '[]')
  return kept.map((payment) => ({ ...payment, denials: payment.denials ?? 0 })) // an earlier build did not count them
}

/** Lets the open screens show what the payment has changed. */
function tellPaid() {
  PaySuccess.fire('success')
  LoginSuccess.fire('refreshUserInfo')
}

/** The back end has decided about a payment, or will not: then it counts as none, and the order can be paid. */
export const PaymentSettled = new AppEvent<{ place: Place['name']; order: string; isPaid: boolean }>()

/**
 * Payments that were handed to WeChat or Alipay, until the back end has said whether they came. They outlive the page and the
 * app. What is awaited is not paid a second time.
 */
class AwaitedPayments {
  @observable private accessor list = readKept()
  private readonly asking = new Set<AwaitedPayment>()
  private timer = 0
  /** When the user last came back to the app. While they are away, that is still to come. */
  private backSince = performance.now()
  /** These counted as none. The payment app may still say that one was paid. */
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
    this.askAll() // what was on its way before a restart
  }

  /** Of one order, or of any where none is named. */
  find = (place: Place['name'], order?: string) => this.list.find((one) => one.place === place && one.order === (order ?? one.order))

  /** Whether anything else may be done with an order that money goes into; else the user hears why not. */
  isFree = (place: Place['name'], order: string): boolean => !this.find(place, order) || refuse('支付结果确认中，请稍候')

  add({ place, order, number }: Pick<AwaitedPayment, 'place' | 'order' | 'number'>): AwaitedPayment {
    this.list.push({ place, order, number, saidPaid: null, denials: 0 })
    this.keep()
    return this.list.at(-1)!
  }

  /** What the payment app has said. It does not decide, but tells how long a "no" of the back end may be a "not yet". */
  hear(payment: AwaitedPayment, saidPaid: boolean) {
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
    this.timer = window.setTimeout(() => !document.hidden && this.list.length > 0 && this.askAll(), askAgainMs)
  }

  private async ask(payment: AwaitedPayment) {
    if (this.asking.has(payment)) return
    this.asking.add(payment)
    const askedAt = performance.now() // on a slow line the answer tells how things stood then
    const isPaid = await places.find(({ name }) => name === payment.place)!.isPaid(payment.number ?? payment.order)
    this.asking.delete(payment)
    if (!this.list.includes(payment)) return
    if (isPaid === undefined) return this.askLater()
    if (isPaid || this.isOver(payment, isPaid !== null, askedAt)) return this.settle(payment, isPaid)
    payment.denials++
    this.keep()
    this.askLater()
  }

  /** Whether "not paid" no longer means "not yet". `isTold`: the back end has not refused to tell. */
  private isOver({ saidPaid, denials }: AwaitedPayment, isTold: boolean, askedAt: number): boolean {
    const isLongBack = askedAt >= this.backSince + aWhileMs // who has just come back may have paid this moment
    if (saidPaid === false) return isTold || isLongBack
    return denials >= mostDenials || (saidPaid === null && isTold && isLongBack)
  }

  private settle(payment: AwaitedPayment, isPaid: boolean | null) {
    this.list.splice(this.list.indexOf(payment), 1)
    if (!isPaid) this.givenUp.add(payment)
    this.keep()
    const hasFailed = isPaid === false && payment.saidPaid === false // else the money may have gone out
    showTextToast(isPaid ? '支付成功' : hasFailed ? '支付失败' : '支付结果无法确认，再次支付前请核对账单')
    if (isPaid) tellPaid()
    LateChange.fire() // the page that paid may have been left
    PaymentSettled.fire({ place: payment.place, order: payment.order, isPaid: isPaid === true })
  }

  private keep() {
    void (this.list.length ? accountStore.set(storeName, JSON.stringify(this.list)) : accountStore.remove(storeName))
  }
}
export const awaitedPayments = new AwaitedPayments()
