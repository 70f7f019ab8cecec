import { expect, test } from 'vitest'
import { answerLater, envelope, openApp, sentTo, toldTexts } from '../../test/app'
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
    await controller.getRequest(map, first, { onSuccess: () => steps.push('answered') })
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
