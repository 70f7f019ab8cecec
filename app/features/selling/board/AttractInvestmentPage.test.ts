import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, queriesTo, refuseOnce, shownToasts } from '../../../../test/app'
import { bottomTab, button } from '../../../../test/button'
import { StorageManager } from '../../../core/account/StorageManager'
import { domains } from '../../../core/requests/domains'

const path = '/appapi/merchantsData'
const lastQueryTo = (name: string) => queriesTo(`${path}/${name}`).at(-1)

async function chooseYear(card: string) {
  await page.getByRole('region', { name: card }).getByRole('button', { name: /^年份/ }).click()
  await page.getByRole('spinbutton').getByText('2024').click()
  await button('确认').click()
}

test('a board can be loaded again after a failure, shows the selected year, and reloads when the display mode changes', async () => {
  await openApp('/', { user: '周志强' })
  refuseOnce(`${path}/operationData`, '服务繁忙')
  const domainSpy = vi.spyOn(domains, 'chartDomain', 'get').mockReturnValue({ ...domains.chartDomain!, domainUrl: 'http://localhost:9' })
  await bottomTab('数据看板').click()
  const members = page.getByRole('region', { name: '会员数据' })
  await members.getByText('服务繁忙，点击重试').click()
  await expect.element(members.getByText('服务繁忙，点击重试')).not.toBeInTheDocument()
  await expect.element(members.getByText('会员总数')).toBeVisible()
  const map = page.getByRole('region', { name: '经销商分布' })
  const retryButton = map.getByRole('button', { name: '获取失败，点击重试' })
  await expect.element(retryButton).toBeVisible()
  domainSpy.mockRestore()
  await retryButton.click()
  await expect.element(map.getByTitle('经销商分布')).toBeInTheDocument()

  await button('运营数据').click()
  await button('调解数据').click()
  const months = page.getByRole('region', { name: '跟进案件' }).getByRole('list')
  await expect.element(months).toBeInTheDocument()
  refuseOnce(`${path}/followCase`, '稍后再试')
  await chooseYear('跟进案件')
  await expect.poll(shownToasts).toContain('稍后再试')
  await expect.element(button('年份 选择年份').first()).toBeVisible()

  answerInstead({ path: `${path}/followCase`, body: envelope({ 3: 12 }), times: 1 })
  await chooseYear('跟进案件')
  await expect.element(button('年份 2024年')).toBeVisible()
  await expect.element(months.getByText('3月：12')).toBeInTheDocument()
  expect(lastQueryTo('followCase')).toMatchObject({ showMode: '1', year: '2024' })
  StorageManager.attractInvestmentShowMode = false
  await expect.poll(() => lastQueryTo('followCase')).toMatchObject({ showMode: '0', year: '2024' })

  const respond = answerLater({ path: `${path}/finishCase`, times: 1 })
  await chooseYear('完结案件')
  await expect.poll(() => lastQueryTo('finishCase')).toMatchObject({ year: '2024' })
  answerInstead({ path: `${path}/finishCase`, body: envelope({ 1: 7 }), times: 1 })
  StorageManager.attractInvestmentShowMode = true
  const finishedCases = page.getByRole('region', { name: '完结案件' })
  await expect.element(finishedCases.getByText('1月：7', { exact: true })).toBeInTheDocument()
  await respond()
  await expect.element(finishedCases.getByText('1月：7', { exact: true })).toBeInTheDocument()
})

test('another year can be chosen after one without figures', async () => {
  await openApp('/', { user: '周志强' })
  await bottomTab('数据看板').click()
  await button('运营数据').click()
  await button('法务数据').click()
  const workOrders = page.getByRole('region', { name: '工单数据' })
  answerInstead({ path: `${path}/wordOrderData`, body: envelope(null) })
  await chooseYear('工单数据')
  await expect.element(workOrders.getByRole('button', { name: '年份 2024年' })).toBeVisible()
  answerInstead({ path: `${path}/wordOrderData`, body: envelope({ finishData: { 1: 7 } }) })
  await chooseYear('工单数据')
  await expect.element(workOrders.getByText('1月：7')).toBeInTheDocument()
})
