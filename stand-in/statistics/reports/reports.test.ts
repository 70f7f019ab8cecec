import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { createPeople } from '../../people'
import { Business } from '../Business'
import { saleBoards } from '../saleBoards'
import { reports } from '.'

const business = new Business(createPeople())
const monthStart = dayjs().subtract(1, 'month').format('YYYY-MM-01')
const common = { monthStart, weekStart: null, pageNum: 1, pageSize: '40', order: null, desc: true, agentTenantType: 2, status: null }

async function post(area: ReturnType<typeof reports>, path: string, query: object) {
  const response = await area.request(path, { method: 'POST', body: JSON.stringify(query) })
  return (await response.json()) as { code: number; data: any }
}

test('dealers, regions, managers and the card above them tell of the same sales', async () => {
  const ofChannel = { ...common, agentType: 2 }
  const card = await post(saleBoards(business), '/appapi/channelData/performanceDetail', { ...common, tagId: 2 })
  const dealers = await post(reports(business), '/appapi/channelAgent/dataGather', ofChannel)
  const regions = await post(reports(business), '/appapi/channelRegion/dataGather', common)
  const query = new URLSearchParams({ monthStart, order: 'monthRank', desc: 'true', agentTenantType: '2', status: '1', pageSize: '40' })
  const managers = (await (await reports(business).request(`/appapi/channelStaff/dataGather?${query}`)).json()) as typeof dealers

  expect(card.data.sellAmount).toBeGreaterThan(0)
  for (const { data } of [dealers, regions, managers]) {
    expect(data.monthSaleAmountTotal).toBe(card.data.sellAmount)
    expect(data.monthUserCountTotal).toBe(card.data.householdsCount)
  }
  expect(managers.data.records[0].monthSaleAmount).toBe(Math.max(...managers.data.records.map((row: any) => row.monthSaleAmount)))
})

test.each(['constructor', 'agentName', 'monthUserCount desc'])('does not sort by "%s"', async (order) => {
  expect((await post(reports(business), '/appapi/channelAgent/dataGather', { ...common, agentType: 2, order })).code).toBe(500)
})
