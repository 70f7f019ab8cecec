import { expect, test } from 'vitest'
import { answerInstead, answerLater, envelope, openApp, queriesTo, sentTo, toldTexts } from '../../test/app'
import { any, map } from '../records/mapping'
import { UserLoginEntity } from '../records/user'
import { endAccount, leaveAccount } from './account/leaveAccount'
import { StorageManager } from './account/StorageManager'
import { BaseController } from './BaseController'
import { navigator } from './pages/navigator'

const [first, second] = ['/appapi/first', '/appapi/second']

test.each([
  ['signs out', endAccount],
  ['loses the login', leaveAccount],
])('what a page has begun ends when its user %s, and the next one gets nothing of it', async (_how, leave) => {
  await openApp('/searchCustomers')
  const controller = new BaseController(navigator.topPage!)
  const answer = answerLater({ path: first, body: envelope({ balance: 5 }) })
  const steps: string[] = []
  const work = async () => {
    await controller.getRequest(map, first)
    steps.push('went on')
    await controller.submit(second)
  }
  void work()
  await expect.poll(() => sentTo(first)).toHaveLength(1)

  leave()
  await StorageManager.setUserDetails(UserLoginEntity.create({ userId: 'another', token: 'of another' }))
  await answer()
  void controller.change(any, second).then(() => steps.push('changed'))
  await new BaseController(navigator.topPage!).getRequest(any, '/appapi/third', { onFail: () => {} })
  expect(steps).toEqual([])
  expect(sentTo(second)).toEqual([])
  expect(toldTexts()).toEqual([])
})

test('what was done though its answer got lost is another one the next time; what was not done is sent again', async () => {
  await openApp('/searchCustomers')
  const controller = new BaseController(navigator.topPage!)
  answerInstead({ path: first, status: 504 })
  for (const hasHappened of [false, true, true]) await controller.change(any, first, { hasHappened: async () => hasHappened })
  const [lost, again, anew] = queriesTo(first).map(({ requestId }) => requestId)
  expect(again).toBe(lost)
  expect(anew).not.toBe(again)
})
