import { expect, test } from 'vitest'
import { answerInstead, envelope, queriesTo, shownToasts, startBackEnd } from '../test/app'
import { accountStore } from './core/account/accountStore'
import { StorageManager } from './core/account/StorageManager'
import { wait } from './platform/wait'
import { start } from './start'

const path = '/appapi/lawMarketOrder/getPaymentResult'
/** A payment as it is stored. Its field names can't change, because an older build reads them after a rollback. */
const paymentsJson = (denials: number) => JSON.stringify([{ place: 'market', order: '42', number: 'P7', saidPaid: true, denials }])

test('if the login was lost before a restart, a payment is checked after the next login', async () => {
  await startBackEnd()
  const user = StorageManager.userLoginEntity
  await accountStore.set('payments', paymentsJson(0))
  StorageManager.clearUserDetails()
  answerInstead({ path, body: envelope(false) })
  await start(() => {})
  await wait(500)
  expect(queriesTo(path)).toEqual([])

  await StorageManager.setUserDetails(user)
  await expect.poll(() => accountStore.get('payments')).toBe(paymentsJson(1))
  answerInstead({ path, body: envelope(true) })
  await expect.poll(shownToasts).toEqual(['支付成功'])
  expect(queriesTo(path)).toEqual([{ id: 'P7' }, { id: 'P7' }])
})
