import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { answerInstead, envelope, openApp, refuseOnce, requests, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { navigator, pop } from '../../../core/pages/navigator'
import { domains } from '../../../core/requests/domains'
import { DynamicDomainResult } from '../../../records/configuration'

const path = '/appapi/agentClient/list'

async function search(name: string) {
  await page.getByPlaceholder('搜索客户名称').fill(name)
  await userEvent.keyboard('{Enter}')
}

test('finds customers by name, and loads more at the end of the list', async () => {
  const { people } = await openApp('/searchCustomers')
  await expect.element(page.getByRole('heading', { name: '查询客户' })).toBeVisible()
  expect(page.getByText('暂无数据').query()).toBeNull()

  await search('没有这个人')
  await expect.element(page.getByText('暂无数据')).toBeVisible()
  expect(requests).toHaveLength(1)
  requests.length = 0

  await search('')
  const [newestCustomer, , , searchedCustomer, ...laterCustomers] = people.customers
    .filter(({ ownerId }) => ownerId)
    .sort((a, b) => b.createTime.localeCompare(a.createTime))
  const lastRow = page.getByText(laterCustomers[5]!.mobile)
  await expect.element(lastRow).toBeInTheDocument()
  lastRow.element().scrollIntoView()
  await expect.element(page.getByText(laterCustomers[6]!.mobile)).toBeInTheDocument()
  expect(sentTo(path).slice(0, 2)).toEqual([
    { name: '', pageSize: 10, pageNum: 1 },
    { name: '', pageSize: 10, pageNum: 2 },
  ])

  await search(searchedCustomer!.name)
  await expect.element(page.getByText(newestCustomer!.mobile)).not.toBeInTheDocument()
  await expect.element(page.getByText(searchedCustomer!.mobile)).toBeVisible()
})

test('a customer from a paged response opens on their web page, and the search text is kept', async () => {
  await openApp('/searchCustomers')
  const id = 1784532156789012345n
  answerInstead({ path, body: envelope({ total: 1, records: [{ id: 0, name: '王芳' }] }).replace('"id":0', `"id":${id}`), times: 1 })
  await search('王')
  domains.h5Domain = DynamicDomainResult.create({ domainUrl: 'https://pages.test' })
  await page.getByText('王芳').click()
  expect(navigator.routes.at(-1)).toMatchObject({
    name: '/webView',
    args: { url: `https://pages.test/agent/client_details/${id}`, title: '用户详情' },
  })

  pop()
  await expect.poll(() => sentTo(path)[1]).toEqual({ name: '王', pageSize: 10, pageNum: 1 })
  await expect.element(page.getByText('王芳')).not.toBeInTheDocument()
  await expect.element(page.getByPlaceholder('搜索客户名称')).toHaveValue('王')
})

test('shows a failure if the address of a customer’s web page is unknown, or if a search fails', async () => {
  await openApp('/searchCustomers')
  domains.h5Domain = null
  answerInstead({ path, body: envelope([{ id: 1, name: '王芳' }, { id: 2 }]), times: 1 })
  await search('王')
  await page.getByText('王芳').click()
  await expect.poll(shownToasts).toContain('链接有误')

  refuseOnce(path, '服务繁忙')
  await search('李')
  await button('获取失败，点击重试').click()
  await expect.element(page.getByText('王芳')).not.toBeInTheDocument()
  expect(sentTo(path).map(({ name }) => name)).toEqual(['王', '李', '李'])
})
