import { expect, onTestFinished, test, vi } from 'vitest'
import { answerInstead, answerLater, envelope, openApp, openPage, queriesTo, sentTo, shownToasts } from '../../test/app'
import { any, map } from '../records/mapping'
import { UserLoginEntity } from '../records/user'
import { completeSignOut, returnToLogin } from './account/returnToLogin'
import { StorageManager } from './account/StorageManager'
import { BaseController } from './BaseController'
import { StaleData } from './events'
import { navigator, pop } from './pages/navigator'

const [firstPath, secondPath] = ['/appapi/first', '/appapi/second']

test.each([
  ['signs out', completeSignOut],
  ['loses the login', returnToLogin],
])('pending work of a page stops when its user %s, and does not continue for the next user', async (_how, endLogin) => {
  await openApp('/searchCustomers')
  const controller = new BaseController(navigator.topPage!)
  const respond = answerLater({ path: firstPath, body: envelope({ balance: 5 }) })
  const steps: string[] = []
  const loadAndSubmit = async () => {
    await controller.getRequest(map, firstPath)
    steps.push('went on')
    await controller.submit(secondPath)
  }
  void loadAndSubmit()
  await expect.poll(() => sentTo(firstPath)).toHaveLength(1)

  endLogin()
  await StorageManager.setUserDetails(UserLoginEntity.create({ userId: 'another', token: 'of another' }))
  await respond()
  void controller.change(any, secondPath).then(() => steps.push('changed'))
  await new BaseController(navigator.topPage!).getRequest(any, '/appapi/third', { onFail: () => {} })
  expect(steps).toEqual([])
  expect(sentTo(secondPath)).toEqual([])
  expect(shownToasts()).toEqual([])
})

test('repeating a change without a response keeps its request id, unless hasHappened has confirmed the change', async () => {
  await openApp('/searchCustomers')
  const controller = new BaseController(navigator.topPage!)
  answerInstead({ path: firstPath, status: 504 })
  for (const hasHappened of [false, true, true]) await controller.change(any, firstPath, { hasHappened: async () => hasHappened })
  const [lostId, repeatedId, newId] = queriesTo(firstPath).map(({ requestId }) => requestId)
  expect(repeatedId).toBe(lostId)
  expect(newId).not.toBe(repeatedId)
})

test.each([
  ['done', 200],
  ['refused', 500],
])('lists, and values with `followsChanges`, refresh once if a change is %s after the page that sent it has closed', async (_how, code) => {
  await openApp('/searchCustomers')
  const coveredController = new BaseController(navigator.topPage!)
  const countRequests = () => ['rows', 'never', 'figures', 'choices'].map((name) => sentTo(`/appapi/${name}`).length)
  for (const name of ['rows', 'never', 'figures', 'choices']) answerInstead({ path: `/appapi/${name}`, body: envelope([]) })
  const rows = coveredController.allOf(any, '/appapi/rows')
  coveredController.allOf(any, '/appapi/never')
  const [figures, choices] = [true, false].map((followsChanges) =>
    coveredController.remoteValue(any, `/appapi/${followsChanges ? 'figures' : 'choices'}`, { followsChanges }),
  )
  await Promise.all([rows.reload(), figures!.load(), choices!.load()])

  await openPage('/report')
  await expect.poll(() => navigator.openRouteNames).toHaveLength(2)
  const topController = new BaseController(navigator.topPage!)
  await topController.submit(firstPath)
  expect(countRequests()).toEqual([1, 0, 1, 1])
  const respond = answerLater({ path: secondPath, body: envelope(null, code) })
  const submission = topController.submit(secondPath)
  pop()
  await respond()
  await submission
  await expect.poll(countRequests).toEqual([2, 0, 2, 1])
})

test.each(['pagesOf', 'allOf'] as const)(
  '%s refreshes with the filter of the last reload, not with what was typed since',
  async (listMethod) => {
    await openApp('/searchCustomers')
    let searchText = '合同'
    answerInstead({ path: firstPath, body: envelope([]) })
    const list = new BaseController(navigator.topPage!)[listMethod](any, firstPath, { getParams: () => ({ name: searchText }) })
    await list.reload()
    searchText = '合同纠'
    await list.refreshInPlace()
    await list.reload()
    expect(sentTo(firstPath).map(({ name }) => name)).toEqual(['合同', '合同', '合同纠'])
  },
)

test('after its page has closed, a failed read shows no toast, but a failed change does', async () => {
  await openApp('/searchCustomers')
  await openPage('/report')
  const controller = new BaseController(navigator.topPage!)
  const responders = [firstPath, secondPath].map((path) => answerLater({ path, body: envelope(null, 500, path) }))
  const pendingRequests = [controller.readByPost(any, firstPath), controller.change(any, secondPath)]
  pop()
  for (const respond of responders) await respond()
  await Promise.all(pendingRequests)
  expect(shownToasts()).toEqual([secondPath])
})

test('a change that needs a confirmation is sent only if the user confirms it', async () => {
  await openApp('/searchCustomers')
  const controller = new BaseController(navigator.topPage!)
  answerInstead({ path: firstPath, body: envelope(null) })
  for (const isSure of [false, true]) expect(await controller.submit(firstPath, { confirm: async () => isSure })).toBe(isSure)
  expect(sentTo(firstPath)).toHaveLength(1)
  expect(shownToasts()).toHaveLength(1)
})

test('StaleData fires when `submit` is refused, and when a change ends while its page is covered', async () => {
  await openApp('/searchCustomers')
  const controller = new BaseController(navigator.topPage!)
  const onChange = vi.fn()
  onTestFinished(StaleData.on(onChange))
  answerInstead({ path: firstPath, body: envelope(null) })
  await controller.change(any, firstPath)
  expect(onChange).not.toHaveBeenCalled()
  answerInstead({ path: firstPath, body: envelope(null, 500, '已被领取'), times: 1 })
  await controller.submit(firstPath)
  expect(onChange).toHaveBeenCalledOnce()
  await openPage('/report')
  await controller.change(any, firstPath)
  expect(onChange).toHaveBeenCalledTimes(2)
})
