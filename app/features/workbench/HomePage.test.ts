import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { answerInstead, envelope, openApp, requests, sentTo, setPermissions, stubPages } from '../../../test/app'
import { button } from '../../../test/button'
import { completeSignOut } from '../../core/account/returnToLogin'
import { StorageManager } from '../../core/account/StorageManager'
import { JsBackRefreshData, QLYAppLifecycleState } from '../../core/events'
import { navigator, pop } from '../../core/pages/navigator'
import { domains } from '../../core/requests/domains'
import { onlineChanged } from '../../platform/app'
import { HomeController } from './HomeController'

const figuresPath = '/appapi/homeStatistics/agentClientData'
const turnoverPath = '/appapi/homeStatistics/turnoverData'
const coursesPath = '/appapi/course/getLatestCourse'
const goodsPath = '/appapi/mallGoods/searchHot'
const detailsPath = '/appapi/appUser/details'

const figures = page.getByRole('region', { name: '数据统计' })
const turnover = page.getByRole('region', { name: '成交金额' })
const namedRecords = (...names: string[]) => names.map((name, index) => ({ id: index + 1, name, value: 100 + index }))

test('every user has the links to customers, but services, courses and goods need a permission', async () => {
  const { people } = await openApp('/', { user: '陈雨晴' })
  await expect.element(button(/建外访/)).toBeVisible()
  await expect.element(button(/客户线索/)).toBeVisible()
  await expect.element(page.getByText('高手课堂')).toBeVisible()
  await expect.element(page.getByText('商城')).toBeVisible()
  for (const name of ['律师协作', '数字人', 'IT解决方案']) await expect.element(page.getByText(name)).not.toBeInTheDocument()

  const ownCustomers = people.customers.filter(({ ownerId, status }) => ownerId === '1001' && status === '1')
  await expect.element(figures.getByText(String(ownCustomers.length), { exact: true })).toBeVisible()

  setPermissions(null)
  await expect.element(page.getByText('高手课堂')).not.toBeInTheDocument()
  await expect.element(button(/建外访/)).toBeVisible()
})

test('shows a limited number of figures and goods, and hides empty cards', async () => {
  const before = () => {
    answerInstead({ path: figuresPath, body: envelope(namedRecords('意向客户', '成交客户', '流失客户')) })
    answerInstead({ path: goodsPath, body: envelope(namedRecords('合同', '法典', '笔记', '礼品')) })
    answerInstead({ path: coursesPath, body: envelope([]) })
  }
  await openApp('/', { before })
  await expect.element(figures.getByText('成交客户')).toBeVisible()
  await expect.element(figures.getByText('流失客户')).not.toBeInTheDocument()
  await expect.element(page.getByText('笔记')).toBeInTheDocument()
  await expect.element(page.getByText('礼品')).not.toBeInTheDocument()
  await expect.element(page.getByText('高手课堂')).not.toBeInTheDocument()
})

test('figures that failed to load are retried when back online', async () => {
  await openApp('/', { before: () => answerInstead({ path: figuresPath, body: envelope(null, 500, '网络异常') }) })
  await expect.element(figures.getByText('网络异常，点击重试')).toBeVisible()
  answerInstead({ path: figuresPath, body: envelope(namedRecords('意向客户', '成交客户')) })
  onlineChanged.fire(true)
  await expect.element(figures.getByText('成交客户')).toBeVisible()
})

test('courses and goods that failed to load are retried when the user returns to the app', async () => {
  const before = () => {
    for (const path of [coursesPath, goodsPath]) answerInstead({ path, status: 400, times: 1 })
  }
  await openApp('/', { before })
  await expect.element(figures.getByText('意向客户')).toBeVisible()
  for (const name of ['高手课堂', '商城']) await expect.element(page.getByText(name)).not.toBeInTheDocument()
  QLYAppLifecycleState.fire('resumed')
  for (const name of ['高手课堂', '商城']) await expect.element(page.getByText(name)).toBeVisible()
})

test('the app starts with the last figures, but never with those of another account', async () => {
  await openApp('/')
  const getStoredCount = () => new HomeController(navigator.topPage!).clientData.value?.length ?? null
  expect(getStoredCount()).toBeNull()
  await expect.poll(getStoredCount).toBeGreaterThan(0)
  completeSignOut()
  expect(getStoredCount()).toBeNull()
})

test('choosing whose figures a section shows reloads only this section', async () => {
  await openApp('/')
  await expect.poll(() => sentTo(figuresPath)).toEqual([{ type: '1' }])
  answerInstead({ path: figuresPath, body: envelope(namedRecords('下属的客户', '其他')) })
  await figures.getByRole('button').click()
  const sheet = page.getByRole('dialog', { name: '请选择类型' })
  await sheet.getByText('查看下属').click()
  await sheet.getByRole('button', { name: '确认' }).click()
  await expect.element(figures.getByText('下属的客户')).toBeVisible()
  expect([sentTo(figuresPath), sentTo(turnoverPath)]).toEqual([[{ type: '1' }, { type: '3' }], [{ type: '1' }]])
  expect(new HomeController(navigator.topPage!).clientData.value, 'what the next start begins with').not.toBeNull()
})

test('the figures are refreshed when the user returns', async () => {
  const { people } = await openApp('/', { user: '陈雨晴' })
  const ownCustomers = people.customers.filter(({ ownerId, status }) => ownerId === '1001' && status === '1')
  await expect.element(figures).toHaveTextContent(`意向客户${ownCustomers.length}待外访客户`)
  await button(/意向客户/).click()
  people.customers.push({ ...ownCustomers[0]!, id: 1 })
  pop()
  await expect.element(figures).toHaveTextContent(`意向客户${ownCustomers.length + 1}待外访客户`)
  people.customers.push({ ...ownCustomers[0]!, id: 2 })
  JsBackRefreshData.fire('refresh') // something may have changed on a web page
  await expect.element(figures).toHaveTextContent(`意向客户${ownCustomers.length + 2}待外访客户`)
  people.customers.push({ ...ownCustomers[0]!, id: 3 })
  QLYAppLifecycleState.fire('resumed') // a new month may have begun
  await expect.element(figures).toHaveTextContent(`意向客户${ownCustomers.length + 3}待外访客户`)
})

test('the chart draws whole and fractional amounts, and shows the amount of the touched bar', async () => {
  await openApp('/', { before: () => answerInstead({ path: turnoverPath, body: '{"code":200,"data":[1200,0.0,7300.25,6000.0]}' }) })
  const bar = (name: string) => turnover.getByRole('img', { name })
  await expect.element(bar('4：6000')).toBeInTheDocument()
  const heightOf = (name: string) => bar(name).element().firstElementChild!.getBoundingClientRect().height
  await expect.poll(() => heightOf('4：6000') / heightOf('1：1200')).toBeCloseTo(5, 1)
  await expect.element(turnover.getByText('8000')).toBeInTheDocument()

  await userEvent.click(bar('3：7300.25'))
  await expect.element(turnover.getByRole('status')).toHaveTextContent('7300.25')
  await userEvent.click(turnover.getByRole('heading'))
  await expect.element(turnover.getByRole('status')).not.toBeInTheDocument()
})

test.each([
  [
    { url: 'https://partner.example/it', name: null },
    { url: 'https://partner.example/it', title: 'IT解决方案', thirdLink: true },
  ],
  [{ url: '', name: '接单' }, undefined],
])("the partner's banner with %o opens %o", async (permission, args) => {
  const visibleList = [{ key: 'sale_workbench' }, { key: 'acceptOrders', ...permission }]
  await openApp('/', { before: () => answerInstead({ path: '/appapi/appUser/getPermissionList', body: envelope({ visibleList }) }) })
  stubPages('/webView')
  await page.getByRole('button', { name: permission.name ?? 'IT解决方案' }).click()
  expect(navigator.routes.at(-1)!.args).toEqual(args)
})

test('stores new data of the user, and resets the verification if it is missing in the response', async () => {
  const before = () => {
    StorageManager.userLoginEntity!.isRealname = true
    answerInstead({ path: detailsPath, body: envelope({ vipType: '3', userType: '2' }) })
  }
  await openApp('/', { before })
  await expect
    .poll(() => StorageManager.userLoginEntity)
    .toMatchObject({ vipType: '3', userType: '2', isRealname: null, nickname: '林建国' })
})

test('checks every ten seconds whether the domain list has expired, until the page closes', async () => {
  await openApp('/')
  await expect.poll(() => requests.some(({ path }) => path === goodsPath)).toBe(true)
  vi.useFakeTimers()
  const refresh = vi.spyOn(domains, 'refreshWhenExpired').mockResolvedValue()
  const controller = new HomeController(navigator.topPage!)
  controller.open()
  vi.advanceTimersByTime(9999)
  expect(refresh).not.toHaveBeenCalled()
  vi.advanceTimersByTime(10_001)
  expect(refresh).toHaveBeenCalledTimes(2)
  controller.close()
  vi.advanceTimersByTime(20_000)
  expect(refresh).toHaveBeenCalledTimes(2)
})
