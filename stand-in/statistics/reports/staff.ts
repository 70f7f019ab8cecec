import { Hono } from 'hono'
import { answer, bodyOf, pageOf, refuse } from '../../backEnd'
import { type Business, ofTenantType } from '../Business'
import type { ChannelManager, Region } from '../sellers'
import { sorted } from '../sorted'
import { createPeriodFigures, periodKeys, standOf, totalsOf } from './periodFigures'

/** Everybody on the staff works; nobody is "无效". */
const isOnStaff = (status: unknown) => status === null || Number(status) === 1

/** The reports on those who look after the dealers: the regions' directors and their channel managers. */
export const staffReports = (business: Business) => {
  const { regions, managers, dealers } = business.sellers

  function reportOn<Member>(
    members: Member[],
    query: Record<string, any>,
    row: (member: Member) => object,
    isOf: (member: Member, manager: ChannelManager) => boolean,
  ) {
    const figuresOf = createPeriodFigures(business, query)
    const sellers = dealers.filter(ofTenantType(query.agentTenantType))
    return members.map((member) => ({ ...row(member), ...figuresOf(sellers.filter(({ manager }) => isOf(member, manager))) }))
  }

  return new Hono()
    .post('/appapi/channelRegion/dataGather', async (context) => {
      const query = await bodyOf(context)
      const members = isOnStaff(query.status) ? regions : []
      const rows = reportOn(
        members,
        query,
        (region) => ({ ...region, status: 1, statusText: '正常' }),
        (region: Region, manager) => manager.region === region,
      )
      const ordered = query.order === null ? rows : sorted(rows, query.order, query.desc, periodKeys)
      if (!ordered) return refuse(context, '不支持该排序')
      return answer(context, { total: rows.length, records: pageOf(ordered, query), ...standOf(query), ...totalsOf(rows) })
    })
    .get('/appapi/channelStaff/loadUiData', (context) =>
      answer(context, { manager: managers.map(({ userId, nickName }) => ({ key: userId, value: nickName })) }),
    )
    .get('/appapi/channelStaff/dataGather', (context) => {
      const query = context.req.query()
      const members = managers.filter(
        ({ userId, nickName }) =>
          isOnStaff(query.status) && (!query.manage || String(userId) === query.manage) && nickName.includes(query.searchKey ?? ''),
      )
      const rows = ranked(
        reportOn(
          members,
          query,
          ({ userId, nickName }) => ({ userId, nickName, status: 1 }),
          (member, manager) => manager === member,
        ),
      )
      const ordered = sorted(rows, query.order, query.desc, ['monthRank', ...periodKeys])
      if (!ordered) return refuse(context, '不支持该排序')
      return answer(context, { total: rows.length, records: pageOf(ordered, query), ...standOf(query), ...totalsOf(rows) })
    })
}

/** Whoever has sold most in the month has the highest rank. */
function ranked<Row extends Record<string, any>>(rows: Row[]) {
  const isBehind = (one: Row, other: Row) => one.monthSaleAmount < other.monthSaleAmount
  return rows.map((row) => ({ ...row, monthRank: 1 + rows.filter((other) => isBehind(other, row)).length }))
}
