import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { answerInstead, answerLater, envelope, openApp, queriesTo, shownToasts } from '../../../test/app'
import { waitForResponses } from '../../../test/waitForResponses'
import { StorageManager } from '../../core/account/StorageManager'
import { BaseController } from '../../core/BaseController'
import { navigator, pushNamed } from '../../core/pages/navigator'
import { BaseResponse } from '../../core/requests/BaseResponse'
import { alipay } from '../../platform/alipay'
import { lifecycleChanged, onlineChanged } from '../../platform/app'
import { simulateAppSwitch } from '../../platform/simulation/simulateAppSwitch'
import { wait } from '../../platform/wait'
import { PayOrderEntity } from '../../records/orders'
import { UserLoginEntity } from '../../records/user'
import { awaitedPayments } from './AwaitedPayments'
import { Payment, paymentApps } from './Payment'
import { marketPayments } from './paymentAreas'

const path = '/appapi/lawMarketOrder/getPaymentResult'
const order = '42'
const mockIsPaid = (isPaid: boolean, times?: number) => answerInstead({ path, body: envelope(isPaid), times })
const countChecks = () => queriesTo(path).length

/** `advanceClock` moves `performance.now()` forward, without running timers. */
const realNow = performance.now.bind(performance)
let advancedMs = 0
const advanceClock = (ms: number) => {
  advancedMs += ms
}

beforeEach(async () => {
  vi.spyOn(performance, 'now').mockImplementation(() => realNow() + advancedMs)
  await openApp('/searchCustomers')
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'], shouldAdvanceTime: true, advanceTimeDelta: 50 })
  onTestFinished(() => void vi.useRealTimers())
})

function paymentOf(order: string) {
  const onPaid = vi.fn()
  return { onPaid, payment: new Payment(new BaseController(navigator.topPage!), marketPayments, { order: () => order, onPaid }) }
}

/** Pays with Alipay, which returns this status. */
function pay(resultStatus: string) {
  vi.spyOn(alipay, 'pay').mockImplementation(() => simulateAppSwitch(async () => ({ resultStatus, memo: '' })))
  const request = vi.fn(async () => new BaseResponse({ code: 200, result: PayOrderEntity.create({ orderStr: 'alipay', orderNo: 'P7' }) }))
  const { payment, onPaid } = paymentOf(order)
  const payAgain = () => payment.pay(paymentApps.alipay, request)
  return { payment, onPaid, request, payAgain, handedOver: payAgain() }
}

test.each(['9000', '6004'])('a payment confirmed shortly after status %s neither fails nor is made twice', async (status) => {
  mockIsPaid(true)
  mockIsPaid(false, 2)
  const { onPaid: onOtherPaid } = paymentOf('43')
  const { payment, onPaid, request, payAgain, handedOver } = pay(status)
  await handedOver
  await expect.poll(countChecks).toBe(1)
  expect(payment.isAwaited).toBe(true)
  await payAgain()
  expect([request.mock.calls.length, shownToasts()]).toEqual([1, ['支付结果确认中，请稍候']])
  advanceClock(60_000)
  await vi.advanceTimersByTimeAsync(4000)
  await vi.advanceTimersByTimeAsync(4000)
  await expect.poll(() => onPaid.mock.calls.length).toBe(1)
  expect(onOtherPaid).not.toHaveBeenCalled()
  expect(shownToasts()).toContain('支付成功')
  expect(payment.isAwaited).toBe(false)
  expect(queriesTo(path)).toEqual([{ id: 'P7' }, { id: 'P7' }, { id: 'P7' }])
})

test('a cancelled payment fails once the back end has denied it, and can then be repeated', async () => {
  answerInstead({ path, status: 400, times: 1 })
  const { payment, onPaid, request, payAgain, handedOver } = pay('6001')
  await handedOver
  await expect.poll(countChecks).toBe(1)
  expect(payment.isAwaited).toBe(true)
  mockIsPaid(false)
  await vi.advanceTimersByTimeAsync(4000)
  await expect.poll(() => payment.isAwaited).toBe(false)
  expect(shownToasts()).toContain('支付失败')
  await payAgain()
  expect([request.mock.calls.length, onPaid.mock.calls]).toEqual([2, []])
})

test('if the payment app reports nothing, the payment is checked when the user returns, and dropped a little later', async () => {
  mockIsPaid(false)
  awaitedPayments.add({ area: 'market', order, number: null })
  lifecycleChanged.fire('resumed')
  await expect.poll(countChecks).toBe(1)
  await vi.advanceTimersByTimeAsync(4000)
  await expect.poll(() => awaitedPayments.find('market', order)?.denials).toBe(2)
  const afterRestart = '/app/services/payments/AwaitedPayments.ts?restart'
  expect((await import(/* @vite-ignore */ afterRestart)).awaitedPayments.find('market', order)).toMatchObject({ denials: 2 })
  advanceClock(20_000)
  await vi.advanceTimersByTimeAsync(4000)
  await expect.poll(() => awaitedPayments.find('market', order)).toBeUndefined()
})

test('a payment is noticed even if the user first returned to the app without paying, or if the app no longer waited for it', async () => {
  const { promise, resolve } = Promise.withResolvers<{ resultStatus: string; memo: string }>()
  vi.spyOn(alipay, 'pay').mockReturnValue(promise)
  mockIsPaid(false)
  const { payment, onPaid } = paymentOf(order)
  await payment.pay(paymentApps.alipay, async () => new BaseResponse({ code: 200, dataString: 'alipay' }))
  const minutesLater = async (minutes: number, triggerCheck: () => void) => {
    const previousCheckCount = countChecks()
    advanceClock(minutes * 60_000)
    triggerCheck()
    await expect.poll(countChecks).toBeGreaterThan(previousCheckCount)
    await wait(100)
  }
  await minutesLater(1, () => lifecycleChanged.fire('resumed'))
  lifecycleChanged.fire('paused')
  await minutesLater(1, () => onlineChanged.fire(true))
  const respond = answerLater({ path, body: envelope(false), times: 1 })
  await minutesLater(1, () => lifecycleChanged.fire('resumed'))
  advanceClock(20_000)
  await respond()
  expect(payment.isAwaited).toBe(true)
  await minutesLater(1, () => awaitedPayments.checkAll())
  expect([payment.isAwaited, shownToasts()]).toEqual([false, ['支付结果无法确认，再次支付前请核对账单']])
  await minutesLater(10, () => resolve({ resultStatus: '9000', memo: '' }))
  await minutesLater(9, () => awaitedPayments.checkAll())
  expect(payment.isAwaited).toBe(true)
  mockIsPaid(true)
  awaitedPayments.checkAll()
  await expect.poll(() => onPaid.mock.calls.length).toBe(1)
})

test('an unknown payment method is refused without a request', async () => {
  const request = vi.fn()
  const { payment } = paymentOf(order)
  await payment.pay(3, request)
  expect([shownToasts(), payment.isAwaited]).toEqual([['暂不支持该支付方式'], false])
  expect(request).not.toHaveBeenCalled()
})

test.each([
  ['the back end refuses to check can be repeated after ten minutes', null, envelope(null, 500, '订单不存在'), undefined],
  ['only the payment app confirms is not reported as failed', 'paid' as const, envelope(false), undefined],
  ['cannot be checked stays awaited', null, '', 503],
])('a payment that %s', async (_, report, body, status) => {
  answerInstead({ path, body, status })
  const payment = awaitedPayments.add({ area: 'market', order, number: null })
  payment.report = report
  const waitForCheck = async () => {
    const previousCheckCount = countChecks()
    await vi.advanceTimersByTimeAsync(4000)
    await expect.poll(countChecks).toBeGreaterThan(previousCheckCount)
    await waitForResponses(path)
    await vi.advanceTimersByTimeAsync(0) // until the response is processed
  }
  lifecycleChanged.fire('resumed')
  advanceClock(3_600_000) // as if the phone had slept
  await waitForCheck()
  await waitForCheck()
  expect([awaitedPayments.find('market', order), shownToasts()]).toEqual([payment, []])
  payment.denials += 200
  await waitForCheck()
  if (status) await waitForCheck()
  if (status) expect([awaitedPayments.find('market', order), shownToasts()]).toEqual([payment, []])
  else await expect.poll(shownToasts).toEqual(['支付结果无法确认，再次支付前请核对账单'])
})

const logInNextUser = () => StorageManager.setUserDetails(UserLoginEntity.create({ userId: '7', token: 'next' }))

test('a payment of one account is not checked after the login of another user', async () => {
  const { promise, resolve } = Promise.withResolvers<{ resultStatus: string; memo: string }>()
  vi.spyOn(alipay, 'pay').mockReturnValue(promise)
  await paymentOf(order).payment.pay(paymentApps.alipay, async () => new BaseResponse({ code: 200, dataString: 'alipay' }))
  expect(awaitedPayments.find('market', order)).toBeDefined()
  await logInNextUser()
  resolve({ resultStatus: '9000', memo: '' })
  await vi.advanceTimersByTimeAsync(4000)
  expect(countChecks()).toBe(0)
})

test.each([
  ['leaving the page', () => navigator.back()],
  ['the login of another user', logInNextUser],
])('the payment app does not open after %s', async (_, interrupt) => {
  void pushNamed('/report', { args: 7 })
  const open = vi.spyOn(alipay, 'pay')
  const { payment } = paymentOf(order)
  const controller = new BaseController(navigator.topPage!)
  const payPath = '/appapi/lawMarketOrder/payOrder'
  const respond = answerLater({ path: payPath, body: envelope('alipay') })
  void payment.pay(paymentApps.alipay, () => controller.change(PayOrderEntity, payPath))
  await interrupt()
  await respond()
  expect(open).not.toHaveBeenCalled()
  expect(awaitedPayments.find('market', order)).toBeUndefined()
})
