import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, queriesTo, refuseOnce, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { navigator } from '../../../core/pages/navigator'

const listPath = '/appapi/systemNotify/getNotifyMessageList'
const module = (name: string) => page.getByRole('tab', { name })
const getQueries = () => queriesTo(listPath).map(({ notifyModuleType, pageNum }) => [notifyModuleType, pageNum])

test('shows the messages of the chosen module, page by page', async () => {
  const { people } = await openApp('/systemMessage')
  await expect.element(page.getByText('法律服务合同范本已更新')).toBeVisible()
  await expect.element(module('客户')).toHaveTextContent('12客户')
  await expect.element(module('订单')).toHaveTextContent(/^订单$/)

  await module('客户').click()
  await expect.element(module('客户')).toHaveTextContent(/^客户$/)
  const newsOf = (owner: string) => {
    const { name } = people.customers.find(({ ownerId, status }) => ownerId === owner && status === '1')!
    return page.getByText(`新客户${name}已分配给您`)
  }
  await expect.element(newsOf('1003')).toBeInTheDocument()
  await expect.element(newsOf('1001')).not.toBeInTheDocument()
  await module('客户').click()
  page.getByText('跟进').last().element().scrollIntoView()
  await expect.poll(getQueries).toEqual([
    ['1', '1'],
    ['3', '1'],
    ['3', '2'],
  ])
})

test('a message with an invalid link shows a failure', async () => {
  const rows = [{ title: '查看报表', notifyBizParams: '{"h5Url":"quillory.test/a"}' }]
  await openApp('/systemMessage', { before: () => answerInstead({ path: listPath, body: envelope({ rows, total: 1 }) }) })
  await page.getByText('查看报表').click()
  await expect.poll(shownToasts).toContain('链接有误')
  expect(navigator.openRouteNames).toEqual(['/systemMessage'])
})

test('messages of the previous module still open the right page while those of the next module load', async () => {
  await openApp('/systemMessage')
  await expect.element(page.getByText('本周五晚系统升级')).toBeVisible()
  const respond = answerLater({ path: listPath, times: 1, body: envelope(null, 500, '系统繁忙') })
  await module('案件').click()
  await page.getByText('本周五晚系统升级').click()
  expect(navigator.routes.at(-1)).toMatchObject({ name: '/announcementDetail', args: 299 })
  navigator.back()
  await respond()
  await button('获取失败，点击重试').click()
  await expect.element(page.getByText('法院已受理立案申请')).toBeVisible()
})

test('more than five modules scroll sideways, and each can be chosen', async () => {
  const modules = Array.from({ length: 8 }, (_, index) => ({ name: `模块${index}`, value: 10 + index, unReadCount: index * 50 }))
  await openApp('/systemMessage', {
    before: () => answerInstead({ path: '/appapi/systemNotify/getNotifyModule', body: envelope(modules) }),
  })
  await expect.element(module('模块1')).toHaveTextContent('50模块1')
  await expect.element(module('模块2')).toHaveTextContent('99+模块2')
  await module('模块7').click()
  await expect.element(module('模块7')).toHaveAttribute('aria-selected', 'true')
  await expect.poll(getQueries).toEqual([
    ['10', '1'],
    ['17', '1'],
  ])
})

test('if the modules fail to load, a retry loads them and their messages', async () => {
  const path = '/appapi/systemNotify/getNotifyModule'
  await openApp('/systemMessage', { before: () => refuseOnce(path, '系统繁忙') })
  await button('获取失败，点击重试').click()
  await expect.element(module('公告')).toHaveAttribute('aria-selected', 'true')
  await expect.element(page.getByText('法律服务合同范本已更新')).toBeVisible()
})
