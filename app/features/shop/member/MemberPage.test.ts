import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, queriesTo, shownToasts, stubPages, waitUntilLoaded } from '../../../../test/app'
import { button } from '../../../../test/button'
import { waitForResponses } from '../../../../test/waitForResponses'
import { navigator, pop } from '../../../core/pages/navigator'

const getTopPageName = () => navigator.topPage?.name

test('refreshes the number of orders in each state when the user returns from the orders', async () => {
  const world = await openApp('/shopIndex', { args: { tab: 4 }, user: '陈雨晴' })
  stubPages('/orderList')
  await expect.element(button(/待付款/)).toHaveTextContent('2')
  await button(/待付款/).click()
  expect(navigator.topPage?.args).toEqual({ tab: 1 })
  world.responseOverrides.unshift({ path: '/appapi/mallUser/getInfo', body: '{"code":200,"data":{"unPayOrderCount":0}}' })
  pop()
  await expect.element(button('待付款')).toHaveTextContent(/^待付款$/)
})

test.each([
  ['陈雨晴', '/chat'],
  ['何晓敏', '/shopChatList'],
])('the customer service button opens a chat, or the list of chats for an employee of that service: %s → %s', async (user, route) => {
  await openApp('/shopIndex', { args: { tab: 4 }, user })
  stubPages('/chat', '/shopChatList')
  await expect.element(page.getByText(user)).toBeVisible()
  await button('客服').click()
  await expect.poll(getTopPageName).toBe(route)
})

test('a favourite can be removed in the list and on its own page', async () => {
  await openApp('/myLike')
  await expect.element(page.getByText('档案卷宗袋')).toBeVisible()
  answerInstead({ path: '/appapi/mallUser/favorite/dislike/109', isLost: true, times: 1 })
  await button('取消收藏').first().click()
  await expect.element(page.getByText('档案卷宗袋')).not.toBeInTheDocument()
  expect(shownToasts()).toEqual(['取消收藏成功'])

  await button(/^办公礼品套装/).click()
  await button('已收藏').click()
  await expect.element(button('收藏')).toBeVisible()
  pop()
  await expect.element(page.getByText('办公礼品套装')).not.toBeInTheDocument()

  const listPath = '/appapi/mallUser/favorite/list'
  const respond = answerLater({ path: '/appapi/mallUser/favorite/dislike/104' })
  await button(/^股权转让协议套装/).click()
  await button('已收藏').click()
  const requestCount = queriesTo(listPath).length
  pop()
  await expect.poll(() => queriesTo(listPath)).toHaveLength(requestCount + 1)
  await waitForResponses(listPath)
  await respond()
  await expect.element(page.getByText('股权转让协议套装')).not.toBeInTheDocument()
})

test('a response without data keeps the list of favourites', async () => {
  const path = '/appapi/mallUser/favorite/list'
  await openApp('/myLike')
  await expect.element(page.getByText('档案卷宗袋')).toBeVisible()
  answerInstead({ path, body: envelope(null) })
  await button('取消收藏').last().click()
  await expect.poll(() => queriesTo(path)).toHaveLength(2)
  await waitUntilLoaded()
  await expect.element(page.getByText('档案卷宗袋')).toBeVisible()
})
