import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import {
  answerInstead,
  answerLater,
  envelope,
  openApp,
  queriesTo,
  refuseOnce,
  requests,
  sentTo,
  setPermissions,
  stubPages,
} from '../../../test/app'
import { bottomTab, button } from '../../../test/button'
import { navigator, pop } from '../../core/pages/navigator'
import { chosenTenantType } from './chosenTenantType'

const performancePath = '/appapi/channelData/performanceDetail'
const partnersPath = '/appapi/warzone/getHomeDataGather'
const weeksPath = '/appapi/warzone/getMonthWeek'
const personnelPath = '/appapi/mediatorStatistics/personnel'
const today = dayjs().format('YYYY-MM-DD')
const thisMonth = dayjs().format('YYYY-MM-01')

/** Opens the tab as the director, who has all permissions unless `keys` are given. */
async function openStatistics(keys?: string[], firstResponse?: Parameters<typeof answerInstead>[0]) {
  const user = '林建国'
  const world = await openApp('/', {
    user,
    before: ({ people }) => {
      const director = people.users.find(({ nickname }) => nickname === user)!
      if (keys) director.permissions = ['data_board', ...keys]
      setPermissions(director.permissions)
    },
  })
  if (firstResponse) answerInstead(firstResponse)
  await bottomTab('数据看板').click()
  return world
}

const card = (name: string) => page.getByRole('region', { name, exact: true })
const chartBody = (names: string[], data: number[]) => envelope({ yAxis: [{ data: names }], series: [{ data }] })
const requestedPaths = () =>
  [...new Set(requests.map(({ path }) => path))].filter((path) => /statistics|channelData|warzone/i.test(path)).sort()
/** Waits for all figures, including those that are requested after others. Otherwise they would arrive during the next test. */
const waitForFigures = () => expect.poll(() => document.querySelector('[data-outdated]')).toBeNull()
const confirmChoice = () => button('确认').click()

test.each([
  ['销售看板', ['partner_board', 'app_getHomeDataGather'], '业绩每日看板', [partnersPath, weeksPath]],
  ['销售看板', ['channel_board', 'app_loadUiData'], '渠道经理数据', ['/appapi/channelData/barStatistics']],
  ['运营看板', ['operation_board', 'app_totalDate'], '总数据', ['/appapi/operate/statistics/totalDate']],
  ['调解看板', ['mediate_board', 'app_personnel'], '人员回款统计', [personnelPath]],
  ['法务看板', ['legal_board', 'partner_board', 'app_managementData'], '管理数据', ['/appapi/legalStatistics/managementData']],
])('shows %s only, to a user with the permissions %j', async (title, keys, name, paths) => {
  await openStatistics(keys)
  await expect.element(card(name)).toBeVisible()
  await expect.element(page.getByRole('heading', { name: title })).toBeVisible()
  await expect.element(page.getByRole('tab')).not.toBeInTheDocument()
  await waitForFigures()
  expect(requestedPaths()).toEqual(paths)
})

test.each([
  ['no data', [], page.getByText('暂无数据')],
  ['only the board of investment promotion, if permitted', ['merchants_board'], button('运营数据')],
])('a user without permission for the boards on this page sees %s', async (_what, keys, content) => {
  await openStatistics(keys)
  await expect.element(content).toBeVisible()
})

test('loads each sales tab for the week on its chip and for the selected tenants', async () => {
  await openStatistics()
  const week = card('每周看板').first()
  await expect.element(week.getByRole('button', { name: /^周 第\d周/ })).toBeVisible()
  const noPeriod = { monthStart: null, weekStart: null, weekRank: null, beginTime: null, endTime: null }
  const commonParams = { dayStart: '', tagId: null, agentTenantType: 2 }
  await expect.poll(() => sentTo(performancePath)).toHaveLength(3)
  expect(sentTo(performancePath)).toEqual(
    expect.arrayContaining([
      { ...commonParams, ...noPeriod, beginTime: today, endTime: today },
      { ...commonParams, ...noPeriod, monthStart: thisMonth },
      { ...commonParams, ...noPeriod, monthStart: thisMonth, weekStart: expect.any(String), weekRank: expect.any(Number) },
    ]),
  )

  const respond = answerLater({ path: performancePath, body: envelope({ householdsCount: 77 }) })
  await button('合伙/加盟').click()
  await button('租户').click()
  await page.getByRole('tab', { name: '渠道看板' }).click()
  await respond() // releases the delayed responses for both tabs
  const allTab = page.getByRole('tabpanel', { name: '全部' })
  await expect.element(page.getByRole('tabpanel', { name: '渠道看板' }).getByText('77').first()).toBeVisible()
  await expect.element(allTab.getByText('77').first()).toBeInTheDocument()
  const laterTenantParams = () =>
    sentTo(performancePath)
      .slice(3)
      .map(({ tagId, agentTenantType }) => [tagId, agentTenantType])
  await expect.poll(laterTenantParams).toEqual([...Array(3).fill([null, 3]), ...Array(3).fill([2, 3])])
  expect(chosenTenantType()).toBe(3)
  await page.getByRole('tab', { name: '合伙人看板' }).click()
  await expect
    .poll(() => queriesTo(partnersPath))
    .toContainEqual(expect.objectContaining({ dayStart: today, monthStart: thisMonth, agentTenantType: '3' }))
})

test('figures belong to the period above them, even if requests fail or responses are late', async () => {
  await openStatistics(['mediate_board', 'app_personnel'], { path: personnelPath, body: envelope(null, 500, '稍后再试'), times: 1 })
  const personnelCard = card('人员回款统计')
  answerInstead({ path: personnelPath, body: chartBody(['日'], [2]), times: 1 }) // at weekends, the stand-in may have no figures
  await personnelCard.getByRole('button', { name: '获取失败，点击重试' }).click()
  await expect.element(personnelCard.getByRole('definition').first()).toHaveTextContent('2')

  const chooseTime = async (index: number) => {
    await personnelCard.getByRole('button', { name: /^时间/ }).click()
    page.getByRole('spinbutton').element().scrollTop = index * 50
    await expect.element(page.getByRole('spinbutton')).toHaveAttribute('aria-valuenow', String(index))
    await confirmChoice()
  }
  const respond = answerLater({ path: personnelPath, body: chartBody(['年'], [4]), times: 1 })
  await chooseTime(3)
  await expect.element(personnelCard.getByRole('button', { name: `年份 ${today.slice(0, 4)}` })).toBeVisible()
  await expect.poll(() => sentTo(personnelPath)).toHaveLength(3)
  answerInstead({ path: personnelPath, body: chartBody(['月'], [3]), times: 1 })
  await chooseTime(1)
  await expect.element(personnelCard.getByText('月', { exact: true })).toBeVisible()
  await respond()
  await expect.element(personnelCard.getByText('年', { exact: true })).not.toBeInTheDocument()

  refuseOnce(personnelPath, '统计服务繁忙')
  await chooseTime(3)
  await expect.element(page.getByRole('alert')).toHaveTextContent('统计服务繁忙')
  await expect.element(personnelCard.getByRole('button', { name: '时间 本月' })).toBeVisible()
  await expect.element(personnelCard.getByText('月', { exact: true })).toBeVisible()
})

test('the length of bars matches their values', async () => {
  const emptyResponse = { path: personnelPath, body: chartBody(['甲', '乙'], [0, 0]), times: 1 }
  await openStatistics(['mediate_board', 'app_personnel'], emptyResponse)
  const barLengths = () =>
    card('人员回款统计')
      .getByRole('definition')
      .elements()
      .map((row) => row.firstElementChild!.getBoundingClientRect().width / row.getBoundingClientRect().width)
  const reload = async () => {
    await card('人员回款统计').getByRole('button', { name: /^时间/ }).click()
    await confirmChoice()
  }
  await expect.poll(() => barLengths()).toEqual([0, 0])
  answerInstead({ path: personnelPath, body: chartBody(['甲', '乙'], [5, 10]), times: 1 })
  await reload()
  await expect.poll(() => barLengths()).toEqual([0.5, 1])
  answerInstead({ path: personnelPath, body: chartBody(['甲', '乙', '丙'], [5, 10]), times: 1 })
  await reload()
  await expect.poll(() => barLengths()).toEqual([])
})

test('a card shows all its figures, even if their number is odd', async () => {
  await openStatistics(['mediate_board', 'app_lawCase'])
  answerInstead({
    path: '/appapi/mediatorStatistics/lawCase',
    body: envelope([1, 2, 3].map((value) => ({ label: `第${value}项`, value }))),
  })
  await card('案件统计').getByRole('button', { name: /^时间/ }).click()
  await confirmChoice()
  await expect.element(card('案件统计').getByText('第3项')).toBeVisible()
})

test('rejects a date range that ends before it begins', async () => {
  await openStatistics()
  const daysCard = card('业绩明细').first()
  const chooseYear = async (chip: RegExp, year: number) => {
    await daysCard.getByRole('button', { name: chip }).click()
    page.getByRole('spinbutton', { name: '年' }).element().scrollTop = (year - 1990) * 50
    await expect.element(page.getByRole('spinbutton', { name: '年' })).toHaveAttribute('aria-valuetext', `${year}年`)
    await confirmChoice()
  }
  const thisYear = dayjs().year()
  await expect.poll(() => sentTo(performancePath)).toHaveLength(3)
  await chooseYear(/^结束日期/, thisYear - 1)
  await expect.element(page.getByRole('alert')).toHaveTextContent('结束时间不能小于开始时间！')
  await chooseYear(/^开始日期/, thisYear)
  await expect.poll(() => sentTo(performancePath)).toHaveLength(4)
  expect(sentTo(performancePath).at(-1)).toMatchObject({ beginTime: today, endTime: today })
})

test('cards open their reports with the period that they show', async () => {
  await openStatistics()
  stubPages('/agentDetailReportStatistics', '/agentReportStatistics', '/monthStatistics')
  const openReportOf = async (name: string, tab: string) => {
    await page
      .getByRole('tabpanel', { name: tab })
      .getByRole('button', { name: `${name}报表` })
      .click()
    const { name: route, args } = navigator.routes.at(-1)!
    pop()
    return { route, args }
  }
  const startOfToday = dayjs().startOf('day').toDate()
  expect(await openReportOf('业绩明细', '全部')).toEqual({
    route: '/agentDetailReportStatistics',
    args: { beginTime: startOfToday, endTime: startOfToday, isAll: true },
  })
  await page.getByRole('tab', { name: '合伙人看板' }).click()
  expect(await openReportOf('合伙人月看板', '合伙人看板')).toEqual({ route: '/monthStatistics', args: startOfToday })
  await page.getByRole('tab', { name: '渠道看板' }).click()
  await expect.element(page.getByRole('tabpanel', { name: '渠道看板' }).getByRole('button', { name: /^周 第\d/ })).toBeVisible()
  expect(await openReportOf('每月看板', '渠道看板')).toEqual({
    route: '/agentReportStatistics',
    args: { monthDate: startOfToday, weekDateIndex: expect.any(Number) },
  })
})
