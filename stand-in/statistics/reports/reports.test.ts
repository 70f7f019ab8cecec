/*
 * Checks that the reports agree with the cards of the statistics tab, which calculate the same
 * sales by other routes. The tests send requests straight to the Hono apps, without a server. They
 * share one `business`, so that both sides read the same generated orders, and none of them
 * changes it. The expected values come from the cards, since the orders depend on the current day.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { createPeople } from '../../people'
import { Business } from '../Business'
import { CaseWork } from '../CaseWork'
import { saleBoards } from '../saleBoards'
import { workBoards } from '../workBoards'
import { reports } from '.'

const business = new Business(createPeople())
/**
 * The previous month is complete, so it has sales even when the tests run on the first day of a
 * month.
 */
const monthStart = dayjs().subtract(1, 'month').format('YYYY-MM-01')
/**
 * A null `order` leaves the rows unsorted and a null `status` includes every status. Tenants are
 * left out by `agentTenantType` 2, and the cards must get the same value to be comparable.
 */
const commonQuery = { monthStart, weekStart: null, pageNum: 1, pageSize: '40', order: null, desc: true, agentTenantType: 2, status: null }

async function post(area: ReturnType<typeof reports>, path: string, query: object) {
  const response = await area.request(path, { method: 'POST', body: JSON.stringify(query) })
  return (await response.json()) as { code: number; data: any }
}

test('the reports on dealers, regions and managers show the same sales as the card on the statistics tab', async () => {
  // `agentType` 2 keeps the departments out; null would add their sales to those of the dealers.
  const channelQuery = { ...commonQuery, agentType: 2 }
  const card = await post(saleBoards(business), '/appapi/channelData/performanceDetail', { ...commonQuery, tagId: 2 })
  const dealers = await post(reports(business), '/appapi/channelAgent/dataGather', channelQuery)
  const regions = await post(reports(business), '/appapi/channelRegion/dataGather', commonQuery)
  const query = new URLSearchParams({ monthStart, order: 'monthRank', desc: 'true', agentTenantType: '2', status: '1', pageSize: '40' })
  const managers = (await (await reports(business).request(`/appapi/channelStaff/dataGather?${query}`)).json()) as typeof dealers

  // Without this check, the comparisons below would also pass if all sums were 0.
  expect(card.data.sellAmount).toBeGreaterThan(0)
  for (const { data } of [dealers, regions, managers]) {
    expect(data.monthSaleAmountTotal).toBe(card.data.sellAmount)
    expect(data.monthUserCountTotal).toBe(card.data.householdsCount)
  }
  // Sorting by rank with `desc` has to put the highest sales first.
  expect(managers.data.records[0].monthSaleAmount).toBe(Math.max(...managers.data.records.map((row: any) => row.monthSaleAmount)))
})

// The first is a name that every object inherits, the second a column missing from the sort keys,
// and the third a valid key with a direction, the form that only `orderBy` takes. The refusal is
// read from `code` in the body.
test.each(['constructor', 'agentName', 'monthUserCount desc'])('the report on dealers refuses to sort by "%s"', async (order) => {
  expect((await post(reports(business), '/appapi/channelAgent/dataGather', { ...commonQuery, agentType: 2, order })).code).toBe(500)
})

test('the reports on departments and the comparison show the same total sales as the card on the statistics tab', async () => {
  const get = async (area: ReturnType<typeof reports>, path: string, query: object) => {
    const response = await area.request(`${path}?${new URLSearchParams({ monthStart, agentTenantType: '2', pageSize: '100', ...query })}`)
    return ((await response.json()) as { data: any }).data
  }
  const card = await get(saleBoards(business), '/appapi/warzone/getHomeDataGather', {})
  const dayReport = await get(reports(business), '/appapi/warzone/getDaysDataGather', { orderBy: 'sumSaleAmount desc' })
  const monthReport = await get(reports(business), '/appapi/warzone/getDataGather', {})
  // Both dates lie in the same month and `type` 2 compares months, so the difference must be 0.
  const times = { firstTime: monthStart, secondTime: monthStart, type: 2, agentTenantType: 2 }
  const { data: comparison } = await post(reports(business), '/appapi/dataAnalysis/directSales', times)

  expect(card.sumUserCount).toBeGreaterThan(0)
  const sums = dayReport.rows.at(-1)
  const dayKeys = Object.keys(sums).filter((key) => key.startsWith('userCount_'))
  // The sum of the month is looked up separately from the days, so this shows that no day is
  // missing or counted twice.
  expect(dayKeys.reduce((sum, key) => sum + sums[key], 0)).toBe(card.sumUserCount)
  // The last row is the total and would always be the maximum, so it is cut off.
  expect(dayReport.rows[0].sumSaleAmount).toBe(Math.max(...dayReport.rows.slice(0, -1).map((row: any) => row.sumSaleAmount)))
  // The day report has numbers, while the card and the monthly report have text with two decimals.
  expect(sums.sumSaleAmount).toBe(Number(card.sumSaleAmount))
  expect(monthReport.rows.at(-1)).toMatchObject({ sumYearCount: String(card.sumYearCount), sumSaleAmount: card.sumSaleAmount })
  expect(comparison.list[0]).toMatchObject({ firstNum: card.sumUserCount, difference: 0 })
})

test('the operations report of a month shows the same totals as the card on the statistics tab', async () => {
  const day = dayjs(monthStart)
  // The year is taken from the tested month, because in January the previous month belongs to last
  // year.
  const { data: months } = await post(workBoards(business, new CaseWork(business.people)), '/appapi/operate/statistics/detail', {
    years: day.year(),
    agentTenantType: 2,
  })
  const card = months.find(({ month }: any) => month === day.format('YYYY-MM'))
  const { data: rows } = await post(reports(business), '/appapi/operate/statistics/getBiOperationDataList', {
    beginTime: day.subtract(1, 'month').format('YYYY-MM'),
    endTime: card.month,
    agentTenantType: 2,
  })
  expect(rows[0]).toMatchObject({ countAddUser: card.countUserTotal, monthWaybillCount: card.countWaybillTotal })
  // Each new membership has one type and one package, so both columns add up to the number of new
  // members. Rows beyond the member types have no `addQuantity` and count as 0.
  for (const key of ['addQuantity', 'addPackageQuantity'])
    expect(rows.reduce((sum: number, row: any) => sum + (row[key] ?? 0), 0)).toBe(card.countMemberTotal)
})
