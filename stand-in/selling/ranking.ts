/*
 * Adds up the orders of a period by name and returns the totals as a sorted page. Rows exist only
 * for names with a matching order, and sellers with the same name share one row.
 */
import { Hono } from 'hono'
import { requirePermission } from '../shared/requirePermission'
import { pageWithCounts, refuse, respond } from '../shared/responses'
import { periodOf } from '../statistics/periods'
import type { Seller } from '../statistics/sellers'
import type { World } from '../World'
import { matchesShowMode } from './showMode'

const figures = ['countTotal', 'countUser', 'practicalMoney', 'validYear', 'money'] as const
type Row = Record<(typeof figures)[number], number> & { nickName: string }

const nameOf = { 1: ({ agentName }: Seller) => agentName, 2: ({ principal }: Seller) => principal.nickname }

/** Sales ranking of dealers, or of the people who run them. */
export const ranking = (world: World) =>
  new Hono().get('/appapi/merchantsData/winnersList', requirePermission(world, 'winners_list'), (context) => {
    const { type, nickName = '', beginTime, endTime, orderBy = '', showMode, ...page } = context.req.query()
    // Expects a figure and a direction, such as "money desc"; a missing or ascending order is
    // refused.
    const [figure, direction] = orderBy.split(' ') as [(typeof figures)[number], string]
    if (!figures.includes(figure) || direction !== 'desc') return refuse(context, '排序方式有误')
    const nameOfSeller = nameOf[type === '2' ? 2 : 1]
    const isShown = matchesShowMode(showMode)
    const rows = new Map<string, Row>()
    for (const order of world.business.ordersIn({ from: beginTime || '', to: endTime || periodOf('day').to })) {
      const name = nameOfSeller(order.seller)
      // An empty `nickName` is contained in every name, so it filters nothing.
      if (!isShown(order.seller) || !name.includes(nickName)) continue
      const row = rows.get(name) ?? { nickName: name, countTotal: 0, countUser: 0, practicalMoney: 0, validYear: 0, money: 0 }
      rows.set(name, row)
      row.countTotal++
      // Renewals count towards `countTotal` but not `countUser`.
      if (!order.isRenewal) row.countUser++
      row.practicalMoney += order.saleAmount
      row.validYear += order.years
      row.money += order.billAmount
    }
    // Sorts while the figures are still numbers; as text, "9" would rank above "10".
    const rankedRows = [...rows.values()].sort((a, b) => b[figure] - a[figure])
    const toTexts = (row: Row) => Object.fromEntries(Object.entries(row).map(([key, value]) => [key, String(value)]))
    return respond(context, pageWithCounts(rankedRows, page, toTexts))
  })
