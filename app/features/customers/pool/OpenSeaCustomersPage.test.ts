import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, openApp, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'

test('a claimed customer leaves the pool and belongs to the user', async () => {
  const { people } = await openApp('/openSeaCustomers', { user: '陈雨晴' })
  const [firstCustomer, secondCustomer, thirdCustomer] = people.customers.filter(({ ownerId }) => ownerId === null)
  await expect.element(page.getByText(secondCustomer!.mobile)).toBeVisible()
  await button('领取').first().dblClick()
  await expect.element(page.getByText(firstCustomer!.mobile)).not.toBeInTheDocument()
  await expect.poll(shownToasts).toContain('领取成功')
  await expect.element(page.getByText(secondCustomer!.mobile)).toBeVisible()
  expect(sentTo('/appapi/agentClientPublic')).toEqual([{ id: firstCustomer!.id }])
  expect(firstCustomer!.ownerId).toBe(people.users[0]!.userId)

  answerInstead({ path: '/appapi/agentClientPublic', status: 500, times: 1 })
  await button('领取').first().click()
  await expect.poll(shownToasts).toContain('服务器异常，请稍后重试')
  await expect.element(page.getByText(secondCustomer!.mobile)).toBeVisible()
  answerInstead({ path: '/appapi/agentClientPublic', isLost: true, times: 1 })
  await button('领取').first().click()
  await expect.element(page.getByText(secondCustomer!.mobile)).not.toBeInTheDocument()
  expect(shownToasts().at(-1)).toBe('操作成功')

  thirdCustomer!.ownerId = people.users[1]!.userId
  await button('领取').first().click()
  await expect.poll(shownToasts).toContain('该客户已被领取')
  await expect.element(page.getByText(thirdCustomer!.mobile)).not.toBeInTheDocument()
})
