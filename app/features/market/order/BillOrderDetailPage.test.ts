import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, queriesTo, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { StorageManager } from '../../../core/account/StorageManager'
import { navigator } from '../../../core/pages/navigator'
import { LawMarketOrderPush } from '../../../services/push/GeTuiTools'

const detailPath = '/appapi/lawMarketOrder/detail'
const route = '/billOrderDetail'
const getOpenRoutes = () => navigator.openRouteNames

const orderResponse = (values: object) => ({ path: detailPath, body: envelope({ id: 8, orderStatus: 0, ...values }) })

test.each([
  ['a lawyer', { userType: '2', isRealname: true, autherizedStatus: '2' }, '/enlist', []],
  ['an unverified lawyer', { userType: '2', isRealname: false }, '/realAuth', ['请先实名认证']],
  ['an unverified user', { userType: '1', isRealname: false }, '/realAuth', []],
  [
    'a user whose application as a lawyer is under review',
    { userType: '1', isRealname: true, autherizedStatus: '1' },
    route,
    ['律师认证审核中，通过后即可接单'],
  ],
])(
  '"应征" first loads the current data of the user, and then leads %s to the right page',
  async (_description, user, openedPage, toasts) => {
    await openApp(route, { args: 8, before: () => answerInstead(orderResponse({ isSelf: false })) })
    StorageManager.userLoginEntity!.isRealname = !user.isRealname
    StorageManager.isRecruited = null // the app could not load whether the user may take orders
    answerInstead({ path: '/appapi/appUser/details', body: envelope(user) })
    await button('应征').click()
    await expect.poll(getOpenRoutes).toEqual(openedPage === route ? [route] : [route, openedPage])
    await expect.poll(shownToasts).toEqual(toasts)
  },
)

test('a user who may not take orders sees why, and stays on the page', async () => {
  await openApp(route, { args: 8, before: () => answerInstead(orderResponse({ isSelf: false })) })
  Object.assign(StorageManager, { isRecruited: false, recruitedHint: '暂不能接单' })
  await button('应征').click()
  await expect.poll(shownToasts).toEqual(['暂不能接单'])
  expect(getOpenRoutes()).toEqual([route])
})

test('the question before completing an order names the lawyer and the amount, and pushes about other orders reload nothing', async () => {
  const hiredOrder = { isSelf: true, orderStatus: 1, lawNickname: '陈律师', paidAmount: 500.5 }
  await openApp(route, { args: 8, before: () => answerInstead(orderResponse(hiredOrder)) })
  await expect.element(button('确认完成')).toBeVisible()
  LawMarketOrderPush.fire({ orderId: '9' })
  answerInstead({ path: '/appapi/lawMarketOrder/completedOrder', body: envelope(null) })
  await button('确认完成').click()
  await expect.element(page.getByRole('dialog')).toHaveTextContent('应征者：陈律师 金额：500.5元')
  await button('确定').click()
  await expect.poll(getOpenRoutes).toEqual([])
  expect(queriesTo(detailPath)).toEqual([{ id: '8' }, { id: '8' }])
  expect(sentTo('/appapi/lawMarketOrder/completedOrder')).toEqual([{ id: 8 }])
})

test('refreshes the order on a push, and ignores a late response to an earlier request', async () => {
  await openApp(route, { args: 8, before: () => answerInstead(orderResponse({ isSelf: true })) })
  await expect.element(button('撤单')).toBeVisible()
  const respondLate = answerLater({ ...orderResponse({ isSelf: true }), times: 1 })
  LawMarketOrderPush.fire({ orderId: '8' })
  await expect.poll(() => queriesTo(detailPath)).toHaveLength(2)
  answerInstead(orderResponse({ isSelf: true, orderRecruitedList: [{ nickname: '陈律师' }] }))
  LawMarketOrderPush.fire({ orderId: '8' })
  await expect.element(page.getByText('陈律师')).toBeVisible()
  await respondLate()
  await expect.element(page.getByText('陈律师')).toBeVisible()

  answerInstead(orderResponse({ isSelf: true, orderStatus: 2 }))
  LawMarketOrderPush.fire({ orderId: '8' })
  const steps = page.getByRole('list', { name: '订单进度' }).getByRole('listitem')
  await expect.poll(() => steps.elements().map((step) => step.hasAttribute('data-done'))).toEqual([true, true, true, true])
})

test('revokes an order with a typed reason, even if the response is lost', async () => {
  const path = '/appapi/lawMarketOrder/cancel'
  await openApp('/applyForList', { user: '苏文清' })
  await page.getByRole('tab', { name: '应征中' }).click()
  await page.getByRole('tabpanel', { name: '应征中' }).getByRole('button').first().click()
  await button('撤单').click()
  await expect.element(page.getByText(/^应征律师：.+、/)).toBeVisible()
  await button('确定').click()
  await expect.poll(shownToasts).toEqual(['请选择撤单原因'])
  await button('当事人已和解').click()
  await page.getByPlaceholder('请输入8个字以内的类型信息').fill('换个时间')
  answerInstead({ path, status: 502, times: 1 })
  await button('确定').click()
  await expect.poll(shownToasts).toContain('服务器异常，请稍后重试')
  answerInstead({ path, isLost: true, times: 1 })
  await button('确定').click()
  await expect.element(button('取消撤销')).toBeVisible()
  const expectedParams = { cancelReason: '换个时间' }
  expect(sentTo(path)).toMatchObject([expectedParams, expectedParams])
  expect(shownToasts()).toContain('操作成功')
  await button('取消撤销').click()
  await button('确定').click()
  await expect.element(button('撤单')).toBeVisible()
})

test('taking back an offer has to be confirmed', async () => {
  await openApp(route, { args: 8, before: () => answerInstead(orderResponse({ isSelf: false, hasRecruited: true })) })
  await button('取消应征').click()
  await button('取消').click()
  await expect.element(button('取消应征')).toBeVisible()
})

test('an order can be revoked with a typed reason if there are no options', async () => {
  const before = () => {
    answerInstead(orderResponse({ isSelf: true }))
    answerInstead({ path: '/appapi/tag/getSelectData/cancel_reason', body: envelope([]) })
  }
  await openApp(route, { args: 8, before })
  await button('撤单').click()
  await expect.element(page.getByPlaceholder('请输入8个字以内的类型信息')).toBeVisible()
})
