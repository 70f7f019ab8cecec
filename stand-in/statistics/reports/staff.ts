/*
 * Serves the sales reports on regions and on channel managers. In both, the request's filters
 * select the dealers once, and each row then takes the figures of the dealers whose manager
 * belongs to it. Managers and regions are matched by object identity, so they must be the very
 * objects from `business.sellers`. Totals are computed from the complete rows before
 * `respondSorted` cuts out a page.
 */
import { Hono } from 'hono'
import { bodyOf, respond } from '../../shared/responses'
import type { Business } from '../Business'
import { matchesTenantType } from '../matchesTenantType'
import type { ChannelManager } from '../sellers'
import { createPeriodFigures, monthProgress, periodKeys, totalsOf } from './periodFigures'
import { respondSorted } from './respondSorted'

/** All employees are active, so the filter "无效" finds none. */
const isOnStaff = (status: unknown) => status === null || Number(status) === 1

/** Reports on regions and their channel managers, who look after the dealers. */
export const channelStaffReports = (business: Business) => {
  const { regions, managers, dealers } = business.sellers

  // Applies the tenant filter once per request. The returned function is called for each row and
  // narrows the dealers by a test on their manager.
  function createStaffFigures(query: Record<string, any>) {
    const figuresOf = createPeriodFigures(business, query)
    const sellers = dealers.filter(matchesTenantType(query.agentTenantType))
    return (isTheirs: (manager: ChannelManager) => boolean) => figuresOf(sellers.filter(({ manager }) => isTheirs(manager)))
  }

  return new Hono()
    .post('/appapi/channelRegion/dataGather', async (context) => {
      const query = await bodyOf(context)
      const figuresOf = createStaffFigures(query)
      const rows = (isOnStaff(query.status) ? regions : []).map((region) => ({
        ...region,
        status: 1,
        statusText: '正常',
        ...figuresOf((manager) => manager.region === region),
      }))
      return respondSorted(context, rows, query, periodKeys, { ...monthProgress(query), ...totalsOf(rows) })
    })
    .get('/appapi/channelStaff/loadUiData', (context) =>
      respond(context, { manager: managers.map(({ userId, nickName }) => ({ key: userId, value: nickName })) }),
    )
    .get('/appapi/channelStaff/dataGather', (context) => {
      const query = context.req.query()
      // Ids are compared as text because query parameters are strings. An absent `manage` or
      // `searchKey` leaves its part of the filter open.
      const members = managers.filter(
        ({ userId, nickName }) =>
          isOnStaff(query.status) && (!query.manage || String(userId) === query.manage) && nickName.includes(query.searchKey ?? ''),
      )
      const figuresOf = createStaffFigures(query)
      // Ranks are computed among the filtered members only, so a search by name changes them.
      const rows = addRanks(
        members.map((member) => ({
          userId: member.userId,
          nickName: member.nickName,
          status: 1,
          ...figuresOf((manager) => manager === member),
        })),
      )
      return respondSorted(context, rows, query, ['monthRank', ...periodKeys], { ...monthProgress(query), ...totalsOf(rows) })
    })
}

/** Adds the rank by sales of the month. Rank 1 has sold the least. */
function addRanks<Row extends Record<string, any>>(rows: Row[]) {
  const isBehind = (a: Row, b: Row) => a.monthSaleAmount < b.monthSaleAmount
  // Equal amounts share a rank and the next rank is skipped: amounts of 5, 5 and 9 give ranks 1, 1
  // and 3.
  return rows.map((row) => ({ ...row, monthRank: 1 + rows.filter((other) => isBehind(other, row)).length }))
}
