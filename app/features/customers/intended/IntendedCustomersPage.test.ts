import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, sentTo } from '../../../../test/app'
import { button } from '../../../../test/button'
import { pop } from '../../../core/pages/navigator'

const path = '/appapi/agentClient/list'
const defaultParams = {
  queryScope: 2,
  pageSize: 10,
  pageNum: 1,
  status: 1,
  intentionLevel: null,
  userType: '',
  beginTime: '',
  endTime: '',
  orderByType: null,
}
const list = (name: string) => page.getByRole('tabpanel', { name })
const createCustomer = (name: string, status = '1') => ({ id: name.charCodeAt(1), name, status })

test('shows each customer on the tab of their status, even if responses are late', async () => {
  await openApp('/intendedCustomers')
  await expect.element(list('意向客户').getByText('手机号').first()).toBeVisible()
  expect(sentTo(path)).toEqual([defaultParams])

  answerInstead({ path, body: envelope({ records: [createCustomer('王迟', '2')] }), delayMs: 400, times: 1 })
  await page.getByRole('tab', { name: '待外访客户' }).click()
  await expect.poll(() => sentTo(path)).toHaveLength(2)
  answerInstead({ path, body: envelope({ records: [createCustomer('李成', '3'), createCustomer('赵误', '1')] }), times: 1 })
  await page.getByRole('tab', { name: '成交客户' }).click()
  await expect.element(list('成交客户').getByText('李成')).toBeVisible()
  await expect.element(list('待外访客户').getByText('王迟')).toBeInTheDocument()
  await expect.element(page.getByText('赵误')).not.toBeInTheDocument()
  await expect.element(list('成交客户').getByText('王迟')).not.toBeInTheDocument()
  await page.getByRole('tab', { name: '意向客户' }).click()
  await expect.poll(() => sentTo(path).map(({ status }) => status)).toEqual([1, 2, 3, 1])
})

test('the loading indicator disappears when the user leaves a slow tab, search or page', async () => {
  await openApp('/intendedCustomers')
  await expect.element(list('意向客户').getByText('手机号').first()).toBeVisible()
  const loadingIndicator = page.getByText('请求中')
  const placeholderRows = page.getByRole('progressbar', { name: '正在加载' })
  const withholdResponse = () => answerLater({ path, times: 1 })

  withholdResponse()
  await page.getByRole('tab', { name: '待外访客户' }).click()
  await expect.element(placeholderRows).toBeVisible()
  await expect.element(loadingIndicator).not.toBeInTheDocument()
  await page.getByRole('tab', { name: '成交客户' }).click()
  await expect.element(loadingIndicator).not.toBeInTheDocument()

  await button('搜索').click()
  withholdResponse()
  const search = page.getByText('搜索', { exact: true })
  await search.click()
  await expect.element(placeholderRows).toBeVisible()
  await search.click()
  await expect.element(placeholderRows).not.toBeInTheDocument()
  await expect.element(loadingIndicator).not.toBeInTheDocument()

  withholdResponse()
  await search.click()
  await expect.element(loadingIndicator).toBeVisible()
  pop()
  await expect.element(loadingIndicator).not.toBeInTheDocument()
})

test('filters, sorts, and resets to the user’s own customers', async () => {
  await openApp('/intendedCustomers')
  vi.setSystemTime(new Date(2025, 2, 5))
  const filter = button('筛选')
  await filter.click()
  await page.getByRole('tab', { name: '高级筛选' }).click()
  for (const hint of ['请选择意向级别', '请选择用户类型', '开始时间']) {
    await page.getByPlaceholder(hint).click()
    await button('确认').click()
    await expect.element(page.getByPlaceholder(hint)).not.toHaveValue('')
  }
  await button('下属数据').click()
  await button('确定').click()
  const filteredParams = { ...defaultParams, queryScope: 3, intentionLevel: 'A', userType: '个人', beginTime: '2025-03-05' }
  await expect.poll(() => sentTo(path).at(-1)).toEqual(filteredParams)

  await filter.click()
  await page.getByRole('tab', { name: '排序' }).click()
  await page.getByRole('radio', { name: '意向级别倒序' }).click()
  await expect.poll(() => sentTo(path).at(-1)).toEqual({ ...filteredParams, orderByType: 4 })

  await filter.click()
  await expect.element(page.getByRole('radio', { name: '意向级别倒序' })).toBeChecked()
  await page.getByRole('tab', { name: '高级筛选' }).click()
  await button('重置').click()
  await expect.poll(() => sentTo(path).at(-1)).toEqual(defaultParams)
})

test('a filter whose sheet was closed without "确定" applies to each tab once the tab is selected', async () => {
  await openApp('/intendedCustomers')
  const select = async (tab: string) => {
    await page.getByRole('tab', { name: tab }).click()
    await expect.element(list(tab).getByText('手机号').first()).toBeVisible()
  }
  await select('意向客户')
  await select('成交客户')
  await button('筛选').click()
  await page.getByRole('tab', { name: '高级筛选' }).click()
  await button('查看全部').click()
  pop()
  const lastParams = () => sentTo(path).at(-1)
  await select('意向客户')
  await expect.poll(lastParams).toMatchObject({ status: 1, queryScope: 1 })
  await select('成交客户')
  await expect.poll(lastParams).toMatchObject({ status: 3, queryScope: 1 })
})

test('loads the next page with the filter of the first, and keeps the scroll position when the user returns from a customer', async () => {
  const { people } = await openApp('/intendedCustomers', { user: '陈雨晴' })
  const ownCustomers = people.customers.filter(({ ownerId, status }) => ownerId === people.users[0]!.userId && status === '1')
  await expect.element(page.getByText(ownCustomers[0]!.mobile)).toBeVisible()
  answerInstead({ path, delayMs: 50 }) // delays the next page until the filter has changed
  await button('筛选').click()
  await page.getByRole('tab', { name: '高级筛选' }).click()
  await button('查看全部').click()
  pop()

  const distantRow = page.getByText(ownCustomers[14]!.mobile)
  page.getByText(ownCustomers[9]!.mobile).element().scrollIntoView()
  await expect.element(distantRow).toBeInTheDocument()
  expect(sentTo(path).every(({ queryScope }) => queryScope === 2)).toBe(true)

  distantRow.element().scrollIntoView({ block: 'center' })
  const getRowTop = () => Math.round(distantRow.element().getBoundingClientRect().top)
  await expect.element(distantRow).toBeInViewport()
  await expect.poll(() => sentTo(path).at(-1).pageNum).toBe(3)
  const initialTop = getRowTop()
  const requestCount = sentTo(path).length
  await distantRow.click()
  people.customers.push({ ...ownCustomers[0]!, id: 1, name: '新客户', createTime: '2999-01-01 00:00:00' })
  ownCustomers[14]!.name = '改了名的客户'
  pop()
  await expect.element(page.getByText('改了名的客户')).toBeVisible()
  expect(Math.abs(getRowTop() - initialTop)).toBeLessThanOrEqual(1)
  expect(sentTo(path).slice(requestCount)).toMatchObject([{ pageNum: 2, queryScope: 2 }])
})

test('a customer whose status changes after a search also disappears from the list below the search page', async () => {
  const { people } = await openApp('/intendedCustomers', { user: '陈雨晴' })
  const customer = people.customers.find(({ ownerId, status }) => ownerId === people.users[0]!.userId && status === '1')!
  const rows = page.getByText(customer.mobile)
  await expect.element(rows).toBeVisible()
  await button('搜索').click()
  await page.getByPlaceholder('搜索客户名称').fill(customer.name)
  await button('搜索').last().click()
  await expect.poll(() => rows.elements()).toHaveLength(2)
  await rows.last().click()
  customer.status = '2'
  pop()
  await expect.poll(() => rows.elements()).toHaveLength(1)
  pop()
  await expect.element(rows).not.toBeInTheDocument()
})
