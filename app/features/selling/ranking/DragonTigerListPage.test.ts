import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { openApp, queriesTo, refuseOnce } from '../../../../test/app'
import { bottomTab, button } from '../../../../test/button'
import { StorageManager } from '../../../core/account/StorageManager'

const path = '/appapi/merchantsData/winnersList'
const getLastQuery = () => queriesTo(path).at(-1)

test('the ranking reloads when its type, its order, the search text or the display mode changes', async () => {
  await openApp('/', { user: '周志强' })
  await bottomTab('龙虎榜').click()
  const firstDealer = page.getByText(/法律咨询$/).first()
  await expect.element(firstDealer).toBeVisible()
  expect(getLastQuery()).toMatchObject({ pageNum: '1', pageSize: '20', type: '1', nickName: '', orderBy: 'countTotal desc', showMode: '1' })

  await button('经销商榜').click()
  await button('个人榜').click()
  await expect.element(page.getByText('名称', { exact: true })).toBeVisible()
  await expect.element(firstDealer).not.toBeInTheDocument()
  await button('排序 成交单数').click()
  await button('提单金额').click()
  await expect.poll(getLastQuery).toMatchObject({ type: '2', orderBy: 'money desc' })

  await page.getByPlaceholder('请输入昵称/经销商名称').fill('周志强')
  await button('搜索').click()
  await expect.element(page.getByText('周志强')).toBeVisible()
  StorageManager.attractInvestmentShowMode = false
  await expect.poll(getLastQuery).toMatchObject({ pageNum: '1', nickName: '周志强', showMode: '0' })

  refuseOnce(path, '服务繁忙')
  await button('搜索').click()
  await button('获取失败，点击重试').click()
  await expect.element(page.getByText('周志强')).toBeVisible()
})
