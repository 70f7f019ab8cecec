import { observable } from 'mobx'
import { accountStore } from '../../core/account/accountStore'
import { StorageManager } from '../../core/account/StorageManager'
import { AccountEnd, AppEvent, LoginSuccess, PaySuccess } from '../../core/events'
import { showTextToast } from '../../core/pages/toast'
import { app } from '../../platform/app'
import { type Place, places } from './places'

interface AwaitedPayment {
  place: Place['name']
  order: string
  /** The payment's own number, where it has one: by it the back end is asked. */
  number: string | null
  /** What the payment app has said of it; null while that is silent. */
  saidPaid: boolean | null
  /** When the back end was first asked. */
  askedSince: number | null
}

const storeName = 'payments'
const askAgainMs = 3000

/** For so long a "not paid" of the back end means "not yet". */
function patienceMs({ saidPaid }: AwaitedPayment) {
  if (saidPaid === null) return 15_000
  return saidPaid ? 10 * 60_000 : 0
}

/** Lets the open screens show what the payment has changed. */
function tellPaid() {
  PaySuccess.fire('success')
  LoginSuccess.fire('refreshUserInfo')
}

/** The back end has decided about a payment. */
export const PaymentSettled = new AppEvent<{ place: Place['name']; order: string; isPaid: boolean }>()

/**
 * Payments that were handed to WeChat or Alipay, until the back end has said whether they came. They outlive the page and the
 * app. What is awaited is not paid a second time.
 */
class AwaitedPayments {
  @observable private accessor list: AwaitedPayment[] = JSON.parse((accountStore.get(storeName) as string | null) ?? '[]')
  private readonly asking = new Set<AwaitedPayment>()
  private timer = 0

  constructor() {
    AccountEnd.on(() => (this.list = []))
    app.onLifecycle((state) => state === 'resumed' && this.askAll())
    app.onOnline((isOnline) => isOnline && this.askAll())
    this.askAll() // what was on its way before a restart
  }

  find = (place: Place['name'], order: string) => this.list.find((one) => one.place === place && one.order === order)

  add({ place, order, number }: Pick<AwaitedPayment, 'place' | 'order' | 'number'>): AwaitedPayment {
    this.list.push({ place, order, number, saidPaid: null, askedSince: null })
    this.keep()
    return this.list.at(-1)!
  }

  /** What the payment app has said. It does not decide, but tells how long a "no" of the back end may be a "not yet". */
  hear(payment: AwaitedPayment, saidPaid: boolean) {
    if (!this.list.includes(payment)) return
    payment.saidPaid = saidPaid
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
    const isPaid = await places.find(({ name }) => name === payment.place)!.isPaid(payment.number ?? payment.order)
    this.asking.delete(payment)
    if (!this.list.includes(payment)) return
    payment.askedSince ??= Date.now()
    const isDecided = isPaid || (isPaid === false && Date.now() - payment.askedSince >= patienceMs(payment))
    if (isDecided) this.settle(payment, isPaid)
    else this.askLater()
  }

  private settle(payment: AwaitedPayment, isPaid: boolean) {
    this.list.splice(this.list.indexOf(payment), 1)
    this.keep()
    showTextToast(isPaid ? '支付成功' : '支付失败')
    if (isPaid) tellPaid()
    PaymentSettled.fire({ place: payment.place, order: payment.order, isPaid })
  }

  private keep() {
    void (this.list.length ? accountStore.set(storeName, JSON.stringify(this.list)) : accountStore.remove(storeName))
  }
}
export const awaitedPayments = new AwaitedPayments()
