import dayjs from 'dayjs'
import { expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, openApp, requests, sentTo, shownToasts } from '../../../../../test/app'
import { button } from '../../../../../test/button'
import { app } from '../../../../platform/app'

const weeksPath = '/appapi/warzone/getMonthWeek'
const path = '/appapi/channelAgent/dataGather'
const heading = (name: string) => page.getByText(name, { exact: true })
const requestedPaths = () => requests.filter((request) => [weeksPath, path].includes(request.path)).map((request) => request.path)
const lastMonth = dayjs().subtract(1, 'month')
const args = { monthDate: lastMonth.startOf('month').toDate(), weekDateIndex: 2 }
const monthName = lastMonth.format('YYYY年MM月')

test('opens with the given week, and applies another month and its week only after a search', async () => {
  await openApp('/agentReportStatistics', { args })
  await expect.element(heading(`${monthName}第2周数据`)).toBeInTheDocument()
  expect(requestedPaths()).toEqual([weeksPath, path])
  expect(sentTo(path)[0]).toMatchObject({ monthStart: lastMonth.format('YYYY-MM-01'), weekRank: 2, order: null, desc: true, agentType: 2 })

  await button('筛选').click()
  await button(/选择年月/).click()
  const year = page.getByRole('spinbutton', { name: '年' })
  const previousYear = `${lastMonth.year() - 1}年`
  await year.getByText(previousYear).click()
  answerInstead({ path: weeksPath, status: 400, times: 1 })
  await button('确认').click()
  await expect.poll(() => requestedPaths()).toHaveLength(3)
  await button(/选择周/).click() // loads the weeks again
  await expect.element(page.getByRole('spinbutton').getByText('第1周')).toBeVisible()
  await button('取消').click()
  await expect.element(heading(`${monthName}第2周数据`)).toBeInTheDocument()

  await page.getByRole('dialog').getByRole('button', { name: '筛选' }).click()
  await expect.element(heading(`${lastMonth.subtract(1, 'year').format('YYYY年MM月')}第2周数据`)).toBeInTheDocument()

  await button('筛选').click()
  await button('重置').click()
  await expect.element(heading(`${monthName}第2周数据`)).toBeInTheDocument()
  expect(requestedPaths().slice(4)).toEqual([path, weeksPath, path])
})

test('searches with the filter as it was when the user tapped "筛选", even if the weeks of the month load late', async () => {
  await openApp('/agentReportStatistics', { args })
  await expect.element(heading(`${monthName}第2周数据`)).toBeInTheDocument()
  await button('筛选').click()
  const keyword = page.getByPlaceholder('请输入经销商名称关键字')
  await keyword.fill('法律')
  const respond = answerLater({ path: weeksPath, body: '{"code":200,"data":[]}', times: 1 })
  await button(/选择年月/).click()
  await page
    .getByRole('spinbutton', { name: '年' })
    .getByText(`${lastMonth.year() - 1}年`)
    .click()
  await button('确认').click()
  await page.getByRole('dialog').getByRole('button', { name: '筛选' }).click()

  await button('筛选').click()
  await keyword.fill('还没有写完')
  await respond()
  await expect.poll(() => sentTo(path)).toHaveLength(2)
  expect(sentTo(path)[1]).toMatchObject({ monthStart: lastMonth.subtract(1, 'year').format('YYYY-MM-01'), searchKey: '法律' })
})

test.each([
  ['no weeks', '[]', null],
  ['fewer weeks than requested', '[{"start":"2024-05-01","order":1,"title":"第1周"}]', 1],
])('shows a report for a month with %s', async (_, weeks, weekRank) => {
  const respondWithWeeks = () => answerInstead({ path: weeksPath, body: `{"code":200,"data":${weeks}}` })
  await openApp('/agentReportStatistics', { args, before: respondWithWeeks })
  await expect.element(heading('名称')).toBeVisible()
  expect(sentTo(path)).toMatchObject([{ weekRank }])
})

test('a report whose weeks fail to load can be retried', async () => {
  await openApp('/agentReportStatistics', { before: () => answerInstead({ path: weeksPath, status: 400, times: 1 }) })
  await page.getByText('获取失败，点击重试').click()
  await expect.element(heading('今日数据')).toBeInTheDocument()
  expect(requestedPaths()).toEqual([weeksPath, weeksPath, path])
})

test('in landscape, a report fills the screen until it is tapped; if the browser can’t rotate the page, a message says so', async () => {
  await openApp('/agentReportStatistics')
  const rootElement = document.documentElement as Partial<HTMLElement>
  rootElement.requestFullscreen = undefined // as in browsers without fullscreen mode
  onTestFinished(() => void delete rootElement.requestFullscreen)
  await button('横屏').click()
  await expect.poll(shownToasts).toEqual(['当前浏览器无法横屏显示'])
  await expect.element(button('放大')).toBeVisible()
  vi.spyOn(app, 'allowOrientations').mockResolvedValue(true)
  await button('横屏').click()
  await page.viewport(812, 375)
  onTestFinished(() => page.viewport(375, 812))
  await expect.element(page.getByRole('heading', { name: '经销商业绩报表' })).not.toBeInTheDocument()
  await page.getByRole('rowheader').first().click()
  await expect.element(page.getByRole('heading', { name: '经销商业绩报表' })).toBeVisible()
  await expect.element(button('竖屏')).toBeVisible()
  // A tap beside the table hides the controls.
  await page.getByRole('navigation', { name: '分页' }).click({ position: { x: 9, y: 9 } })
  await expect.element(button('竖屏')).not.toBeInTheDocument()
})
