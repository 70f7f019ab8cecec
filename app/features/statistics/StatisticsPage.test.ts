import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import {
  answerInstead,
  answerLater,
  envelope,
  openApp,
  permit,
  queriesTo,
  refuseOnce,
  requests,
  sentTo,
  stubPages,
} from '../../../test/app'
import { bottomTab, button } from '../../../test/button'
import { navigator, pop } from '../../core/pages/navigator'
import { chosenTenantType } from './chosenTenantType'

const performance = '/appapi/channelData/performanceDetail'
const partners = '/appapi/warzone/getHomeDataGather'
const weeksPath = '/appapi/warzone/getMonthWeek'
const personnel = '/appapi/mediatorStatistics/personnel'
const today = dayjs().format('YYYY-MM-DD')
const thisMonth = dayjs().format('YYYY-MM-01')

/** Opens the tab as the director, who has all permissions unless `keys` are given. */
async function openStatistics(keys?: string[], firstAnswer?: Parameters<typeof answerInstead>[0]) {
  const user = '林建国'
  const world = await openApp('/', {
    user,
    before: ({ people }) => {
      const director = people.users.find(({ nickname }) => nickname === user)!
      if (keys) director.permissions = ['data_board', ...keys]
      permit(director.permissions)
    },
  })
  if (firstAnswer) answerInstead(firstAnswer)
  await bottomTab('数据看板').click()
  return world
}

const card = (name: string) => page.getByRole('region', { name, exact: true })
const bars = (names: string[], data: number[]) => envelope({ yAxis: [{ data: names }], series: [{ data }] })
const asked = () => [...new Set(requests.map(({ path }) => path))].filter((path) => /statistics|channelData|warzone/i.test(path)).sort()
/** Waits for all figures, including those that are requested after others. Otherwise they would arrive during the next test. */
const allFiguresCame = () => expect.poll(() => document.querySelector('[data-outdated]')).toBeNull()
const confirm = () => button('确认').click()

test.each([
  ['销售看板', ['partner_board', 'app_getHomeDataGather'], '业绩每日看板', [partners, weeksPath]],
  ['销售看板', ['channel_board', 'app_loadUiData'], '渠道经理数据', ['/appapi/channelData/barStatistics']],
  ['运营看板', ['operation_board', 'app_totalDate'], '总数据', ['/appapi/operate/statistics/totalDate']],
  ['调解看板', ['mediate_board', 'app_personnel'], '人员回款统计', [personnel]],
  ['法务看板', ['legal_board', 'partner_board', 'app_managementData'], '管理数据', ['/appapi/legalStatistics/managementData']],
])('shows %s only, to a user with the permissions %j', async (title, keys, name, paths) => {
  await openStatistics(keys)
  await expect.element(card(name)).toBeVisible()
  await expect.element(page.getByRole('heading', { name: title })).toBeVisible()
  await expect.element(page.getByRole('tab')).not.toBeInTheDocument()
  await allFiguresCame()
  expect(asked()).toEqual(paths)
})

test.each([
  ['no data', [], page.getByText('暂无数据')],
  ['only the board of investment promotion, if permitted', ['merchants_board'], button('运营数据')],
])('a user without permission for these boards sees %s', async (_what, keys, content) => {
  await openStatistics(keys)
  await expect.element(content).toBeVisible()
})

test('loads each sales tab for the week on its chip and for the selected tenants', async () => {
  await openStatistics()
  const week = card('每周看板').first()
  await expect.element(week.getByRole('button', { name: /^周 第\d周/ })).toBeVisible()
  const period = { monthStart: null, weekStart: null, weekRank: null, beginTime: null, endTime: null }
  const common = { dayStart: '', tagId: null, agentTenantType: 2 }
  await expect.poll(() => sentTo(performance)).toHaveLength(3)
  expect(sentTo(performance)).toEqual(
    expect.arrayContaining([
      { ...common, ...period, beginTime: today, endTime: today },
      { ...common, ...period, monthStart: thisMonth },
      { ...common, ...period, monthStart: thisMonth, weekStart: expect.any(String), weekRank: expect.any(Number) },
    ]),
  )

  const answer = answerLater({ path: performance, body: envelope({ householdsCount: 77 }) })
  await button('合伙/加盟').click()
  await button('租户').click()
  await page.getByRole('tab', { name: '渠道看板' }).click()
  await answer() // the response for both tabs
  const all = page.getByRole('tabpanel', { name: '全部' })
  await expect.element(page.getByRole('tabpanel', { name: '渠道看板' }).getByText('77').first()).toBeVisible()
  await expect.element(all.getByText('77').first()).toBeInTheDocument()
  const askedSince = () =>
    sentTo(performance)
      .slice(3)
      .map(({ tagId, agentTenantType }) => [tagId, agentTenantType])
  await expect.poll(askedSince).toEqual([...Array(3).fill([null, 3]), ...Array(3).fill([2, 3])])
  expect(chosenTenantType()).toBe(3)
  await page.getByRole('tab', { name: '合伙人看板' }).click()
  await expect
    .poll(() => queriesTo(partners))
    .toContainEqual(expect.objectContaining({ dayStart: today, monthStart: thisMonth, agentTenantType: '3' }))
})

test('figures belong to the period above them, even if requests fail or responses are late', async () => {
  await openStatistics(['mediate_board', 'app_personnel'], { path: personnel, body: envelope(null, 500, '稍后再试'), times: 1 })
  const people = card('人员回款统计')
  answerInstead({ path: personnel, body: bars(['日'], [2]), times: 1 }) // at weekends, the stand-in may have no figures
  await people.getByRole('button', { name: '获取失败，点击重试' }).click()
  await expect.element(people.getByRole('definition').first()).toHaveTextContent('2')

  const choose = async (index: number) => {
    await people.getByRole('button', { name: /^时间/ }).click()
    page.getByRole('spinbutton').element().scrollTop = index * 50
    await expect.element(page.getByRole('spinbutton')).toHaveAttribute('aria-valuenow', String(index))
    await confirm()
  }
  const answer = answerLater({ path: personnel, body: bars(['年'], [4]), times: 1 })
  await choose(3)
  await expect.element(people.getByRole('button', { name: `年份 ${today.slice(0, 4)}` })).toBeVisible()
  await expect.poll(() => sentTo(personnel)).toHaveLength(3)
  answerInstead({ path: personnel, body: bars(['月'], [3]), times: 1 })
  await choose(1)
  await expect.element(people.getByText('月', { exact: true })).toBeVisible()
  await answer()
  await expect.element(people.getByText('年', { exact: true })).not.toBeInTheDocument()

  refuseOnce(personnel, '统计服务繁忙')
  await choose(3)
  await expect.element(page.getByRole('alert')).toHaveTextContent('统计服务繁忙')
  await expect.element(people.getByRole('button', { name: '时间 本月' })).toBeVisible()
  await expect.element(people.getByText('月', { exact: true })).toBeVisible()
})

test('the length of bars matches their values', async () => {
  const none = { path: personnel, body: bars(['甲', '乙'], [0, 0]), times: 1 }
  await openStatistics(['mediate_board', 'app_personnel'], none)
  const lengths = () =>
    card('人员回款统计')
      .getByRole('definition')
      .elements()
      .map((row) => row.firstElementChild!.getBoundingClientRect().width / row.getBoundingClientRect().width)
  const again = async () => {
    await card('人员回款统计').getByRole('button', { name: /^时间/ }).click()
    await confirm()
  }
  await expect.poll(() => lengths()).toEqual([0, 0])
  answerInstead({ path: personnel, body: bars(['甲', '乙'], [5, 10]), times: 1 })
  await again()
  await expect.poll(() => lengths()).toEqual([0.5, 1])
  answerInstead({ path: personnel, body: bars(['甲', '乙', '丙'], [5, 10]), times: 1 })
  await again()
  await expect.poll(() => lengths()).toEqual([])
})

test('a card shows all its figures, even an odd number', async () => {
  await openStatistics(['mediate_board', 'app_lawCase'])
  answerInstead({
    path: '/appapi/mediatorStatistics/lawCase',
    body: envelope([1, 2, 3].map((value) => ({ label: `第${value}项`, value }))),
  })
  await card('案件统计').getByRole('button', { name: /^时间/ }).click()
  await confirm()
  await expect.element(card('案件统计').getByText('第3项')).toBeVisible()
})

test('rejects a date range that ends before it begins', async () => {
  await openStatistics()
  const days = card('业绩明细').first()
  const choose = async (chip: RegExp, year: number) => {
    await days.getByRole('button', { name: chip }).click()
    page.getByRole('spinbutton', { name: '年' }).element().scrollTop = (year - 1990) * 50
    await expect.element(page.getByRole('spinbutton', { name: '年' })).toHaveAttribute('aria-valuetext', `${year}年`)
    await confirm()
  }
  const year = dayjs().year()
  await expect.poll(() => sentTo(performance)).toHaveLength(3)
  await choose(/^结束日期/, year - 1)
  await expect.element(page.getByRole('alert')).toHaveTextContent('结束时间不能小于开始时间！')
  await choose(/^开始日期/, year)
  await expect.poll(() => sentTo(performance)).toHaveLength(4)
  expect(sentTo(performance).at(-1)).toMatchObject({ beginTime: today, endTime: today })
})

test('cards open their reports with the period that they show', async () => {
  await openStatistics()
  stubPages('/agentDetailReportStatistics', '/agentReportStatistics', '/monthStatistics')
  const opened = async (name: string, tab: string) => {
    await page
      .getByRole('tabpanel', { name: tab })
      .getByRole('button', { name: `${name}报表` })
      .click()
    const { name: route, args } = navigator.routes.at(-1)!
    pop()
    return { route, args }
  }
  const now = dayjs().startOf('day').toDate()
  expect(await opened('业绩明细', '全部')).toEqual({
    route: '/agentDetailReportStatistics',
    args: { beginTime: now, endTime: now, isAll: true },
  })
  await page.getByRole('tab', { name: '合伙人看板' }).click()
  expect(await opened('合伙人月看板', '合伙人看板')).toEqual({ route: '/monthStatistics', args: now })
  await page.getByRole('tab', { name: '渠道看板' }).click()
  await expect.element(page.getByRole('tabpanel', { name: '渠道看板' }).getByRole('button', { name: /^周 第\d/ })).toBeVisible()
  expect(await opened('每月看板', '渠道看板')).toEqual({
    route: '/agentReportStatistics',
    args: { monthDate: now, weekDateIndex: expect.any(Number) },
  })
})
