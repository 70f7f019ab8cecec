import { expect, test } from 'vitest'
import { answerInstead, envelope, shownToasts, startBackEnd } from '../test/app'
import { accountStore } from './core/account/accountStore'
import { start } from './start'

test('after a restart, the app confirms a payment even if no page with payments opens', async () => {
  await startBackEnd()
  await accountStore.set('payments', JSON.stringify([{ place: 'market', order: '42', number: null, saidPaid: null, denials: 0 }]))
  answerInstead({ path: '/appapi/lawMarketOrder/getPaymentResult', body: envelope(true) })
  await start(() => {})
  await expect.poll(shownToasts).toEqual(['支付成功'])
})
