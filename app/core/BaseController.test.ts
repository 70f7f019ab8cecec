import { expect, onTestFinished, test, vi } from 'vitest'
import { answerInstead, answerLater, envelope, openApp, openPage, queriesTo, sentTo, shownToasts } from '../../test/app'
import { any, map } from '../records/mapping'
import { UserLoginEntity } from '../records/user'
import { completeSignOut, returnToLogin } from './account/returnToLogin'
import { StorageManager } from './account/StorageManager'
import { BaseController } from './BaseController'
import { StaleData } from './events'
import { navigator, pop } from './pages/navigator'

const [first, second] = ['/appapi/first', '/appapi/second']

test.each([
  ['signs out', completeSignOut],
  ['loses the login', returnToLogin],
])('pending work of a page stops when its user %s, and does not continue for the next user', async (_how, leave) => {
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
  expect(shownToasts()).toEqual([])
})

test('repeating a change without a response keeps its request id, unless hasHappened has confirmed the change', async () => {
  await openApp('/searchCustomers')
  const controller = new BaseController(navigator.topPage!)
  answerInstead({ path: first, status: 504 })
  for (const hasHappened of [false, true, true]) await controller.change(any, first, { hasHappened: async () => hasHappened })
  const [lost, again, anew] = queriesTo(first).map(({ requestId }) => requestId)
  expect(again).toBe(lost)
  expect(anew).not.toBe(again)
})

test.each([
  ['done', 200],
  ['refused', 500],
])('lists, and values with `followsChanges`, refresh once when a change is %s after its page was closed', async (_how, code) => {
  await openApp('/searchCustomers')
  const below = new BaseController(navigator.topPage!)
  const asked = () => ['rows', 'never', 'figures', 'choices'].map((name) => sentTo(`/appapi/${name}`).length)
  for (const name of ['rows', 'never', 'figures', 'choices']) answerInstead({ path: `/appapi/${name}`, body: envelope([]) })
  const rows = below.allOf(any, '/appapi/rows')
  below.allOf(any, '/appapi/never')
  const [figures, choices] = [true, false].map((followsChanges) =>
    below.remoteValue(any, `/appapi/${followsChanges ? 'figures' : 'choices'}`, { followsChanges }),
  )
  await Promise.all([rows.reload(), figures!.load(), choices!.load()])

  await openPage('/report')
  await expect.poll(() => navigator.openRouteNames).toHaveLength(2)
  const above = new BaseController(navigator.topPage!)
  await above.submit(first)
  expect(asked()).toEqual([1, 0, 1, 1])
  const answer = answerLater({ path: second, body: envelope(null, code) })
  const ending = above.submit(second)
  pop()
  await answer()
  await ending
  await expect.poll(asked).toEqual([2, 0, 2, 1])
})

test.each(['pagesOf', 'allOf'] as const)(
  '%s refreshes with the filter of the last reload, not with what was typed since',
  async (kindOfList) => {
    await openApp('/searchCustomers')
    let typed = '合同'
    answerInstead({ path: first, body: envelope([]) })
    const list = new BaseController(navigator.topPage!)[kindOfList](any, first, { getParams: () => ({ name: typed }) })
    await list.reload()
    typed = '合同纠'
    await list.refreshInPlace()
    await list.reload()
    expect(sentTo(first).map(({ name }) => name)).toEqual(['合同', '合同', '合同纠'])
  },
)

test('after its page has closed, a failed read shows no toast, but a failed change does', async () => {
  await openApp('/searchCustomers')
  await openPage('/report')
  const controller = new BaseController(navigator.topPage!)
  const answers = [first, second].map((path) => answerLater({ path, body: envelope(null, 500, path) }))
  const asked = [controller.readByPost(any, first), controller.change(any, second)]
  pop()
  for (const answer of answers) await answer()
  await Promise.all(asked)
  expect(shownToasts()).toEqual([second])
})

test('a change that needs a confirmation is sent only if the user confirms it', async () => {
  await openApp('/searchCustomers')
  const controller = new BaseController(navigator.topPage!)
  answerInstead({ path: first, body: envelope(null) })
  for (const isSure of [false, true]) expect(await controller.submit(first, { confirm: async () => isSure })).toBe(isSure)
  expect(sentTo(first)).toHaveLength(1)
  expect(shownToasts()).toHaveLength(1)
})

test('StaleData fires when `submit` is refused, and when a change ends while its page is covered', async () => {
  await openApp('/searchCustomers')
  const controller = new BaseController(navigator.topPage!)
  const onChange = vi.fn()
  onTestFinished(StaleData.on(onChange))
  answerInstead({ path: first, body: envelope(null) })
  await controller.change(any, first)
  expect(onChange).not.toHaveBeenCalled()
  answerInstead({ path: first, body: envelope(null, 500, '已被领取'), times: 1 })
  await controller.submit(first)
  expect(onChange).toHaveBeenCalledOnce()
  await openPage('/report')
  await controller.change(any, first)
  expect(onChange).toHaveBeenCalledTimes(2)
})
