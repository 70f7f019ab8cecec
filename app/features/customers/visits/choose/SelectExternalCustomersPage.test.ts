import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { openApp, sentTo, stubPages } from '../../../../../test/app'
import { navigator, pop } from '../../../../core/pages/navigator'

const path = '/appapi/agentClient/list'
const paramsFor = (name: string, pageNum = 1) => ({ name, pageSize: 10, pageNum, status: 1, queryScope: 2 })

test('lists the user’s own intended customers, and passes the chosen one to the next page', async () => {
  const { people } = await openApp('/selectExternalCustomers', { user: '陈雨晴' })
  stubPages('/createVisit')
  const [customer] = people.customers.filter(({ ownerId, status }) => ownerId === '1001' && status === '1')
  await page.getByPlaceholder('搜索客户名称').fill(customer!.name)
  await userEvent.keyboard('{Enter}')
  await expect.poll(() => sentTo(path).at(-1)).toEqual(paramsFor(customer!.name))
  expect(sentTo(path)[0]).toEqual(paramsFor(''))

  const row = page.getByRole('button', { name: customer!.mobile })
  await expect.element(row).toHaveTextContent(customer!.intentionLevel)
  await row.click()
  expect(navigator.routes.at(-1)).toMatchObject({ name: '/createVisit', args: { id: customer!.id, mobile: customer!.mobile } })

  const requestCount = sentTo(path).length
  pop()
  await row.click()
  expect(sentTo(path)).toHaveLength(requestCount)
  pop(true)
  await expect.poll(() => sentTo(path)).toHaveLength(requestCount + 1)
})

test('the next page of the list is loaded with the search text of the first one, even if the user has typed another text', async () => {
  await openApp('/selectExternalCustomers', { user: '陈雨晴' })
  await expect.element(page.getByText('手机号').first()).toBeVisible()
  await page.getByPlaceholder('搜索客户名称').fill('王')
  document.querySelector('[class*=scroller]')!.scrollTo(0, 9999)
  await expect.poll(() => sentTo(path).at(-1)).toEqual(paramsFor('', 2))
})
