import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { answerInstead, envelope, openApp, requests, toldTexts } from '../../../test/app'
import { BaseController } from '../../core/BaseController'
import { navigator } from '../../core/pages/navigator'
import { BaseResponse } from '../../core/requests/BaseResponse'
import { alipay } from '../../platform/alipay'
import { PayOrderEntity } from '../../records/orders'
import { awaitedPayments } from './AwaitedPayments'
import { Payment, paymentApps } from './Payment'
import { marketPayments } from './places'

const path = '/appapi/lawMarketOrder/getPaymentResult'
const order = '42'
const say = (isPaid: boolean, times?: number) => answerInstead({ path, body: envelope(isPaid), times })
const asked = () => requests.filter((request) => request.path === path).length

beforeEach(async () => {
  await openApp('/searchCustomers')
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'], shouldAdvanceTime: true, advanceTimeDelta: 50 })
  onTestFinished(() => void vi.useRealTimers())
})

/** Pays with Alipay, which says this of it. */
function pay(resultStatus: string) {
  vi.spyOn(alipay, 'pay').mockResolvedValue({ resultStatus, memo: '' })
  const onPaid = vi.fn()
  const payment = new Payment(new BaseController(navigator.routes[0]!), marketPayments, { onPaid })
  const request = vi.fn(async () => new BaseResponse({ code: 200, result: PayOrderEntity.create({ orderStr: 'alipay' }) }))
  const again = () => payment.pay(order, paymentApps.alipay, request)
  return { payment, onPaid, request, again, handedOver: again() }
}

test('a payment that the back end knows a little later is neither failed nor paid twice', async () => {
  say(true)
  say(false, 2)
  const { payment, onPaid, request, again, handedOver } = pay('9000')
  await handedOver
  await expect.poll(asked).toBe(1)
  expect(payment.isAwaited(order)).toBe(true)
  await again()
  expect([request.mock.calls.length, toldTexts()]).toEqual([1, ['支付结果确认中，请稍候']])
  await vi.advanceTimersByTimeAsync(4000)
  await vi.advanceTimersByTimeAsync(4000)
  await expect.poll(() => onPaid.mock.calls).toEqual([[order]])
  expect(toldTexts()).toContain('支付成功')
  expect([payment.isAwaited(order), asked()]).toEqual([false, 3])
})

test('a cancelled payment has failed once the back end says so, and can be made again', async () => {
  answerInstead({ path, status: 400, times: 1 })
  const { payment, onPaid, request, again, handedOver } = pay('6001')
  await handedOver
  await expect.poll(asked).toBe(1)
  expect(payment.isAwaited(order)).toBe(true)
  say(false)
  await vi.advanceTimersByTimeAsync(4000)
  await expect.poll(() => payment.isAwaited(order)).toBe(false)
  expect(toldTexts()).toContain('支付失败')
  await again()
  expect([request.mock.calls.length, onPaid.mock.calls]).toEqual([2, []])
})

test('a payment that nobody has said anything of is asked about when the user is back, and after a short while was none', async () => {
  vi.spyOn(alipay, 'pay').mockReturnValue(new Promise(() => {}))
  say(false)
  awaitedPayments.add('market', order)
  awaitedPayments.askAll()
  await expect.poll(asked).toBe(1)
  await vi.advanceTimersByTimeAsync(4000)
  expect(awaitedPayments.find('market', order)).toBeDefined()
  for (let step = 0; step < 5; step++) await vi.advanceTimersByTimeAsync(4000)
  await expect.poll(() => awaitedPayments.find('market', order)).toBeUndefined()
})
