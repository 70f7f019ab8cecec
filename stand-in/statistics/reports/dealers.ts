import { Hono } from 'hono'
import { answer, bodyOf, pageOf, refuse } from '../../backEnd'
import { type Business, ofTenantType } from '../Business'
import { periodAsked } from '../periods'
import type { Seller } from '../sellers'
import { sorted } from '../sorted'
import { createPeriodFigures, periodKeys, standOf, totalsOf } from './periodFigures'

const tags = { 1: '合伙人', 2: '加盟', 3: '特约' }
const dealerKeys = ['tag', 'status', 'regionName', 'location', 'channelManager']
const salesKeys = ['userCount', 'yearCount', 'billAmount', 'saleAmount']

const dealerRow = ({ agentId, agentName, principalName, agentTag, status, location, manager, warZone }: Seller) => ({
  agentId,
  agentName,
  principalName,
  tag: tags[agentTag],
  status: status ? '正常' : '解约',
  regionName: manager?.region.regionName ?? warZone?.warzoneName,
  location,
  channelManager: manager?.nickName,
  channelDirector: manager?.region.channelDirector,
})

/** "agentType" 2 means the channel's dealers, null everybody who sells. */
function sellersAsked(
  { sellers: { dealers, departments } }: Business,
  { agentType, agentTenantType, status, searchKey }: Record<string, any>,
) {
  const all: Seller[] = agentType === null ? [...dealers, ...departments] : dealers
  return all.filter(
    (seller) =>
      ofTenantType(agentTenantType)(seller) && (status === null || seller.status === status) && seller.agentName.includes(searchKey ?? ''),
  )
}

export const dealerReports = (business: Business) =>
  new Hono()
    .post('/appapi/channelAgent/dataGather', async (context) => {
      const query = await bodyOf(context)
      const figuresOf = createPeriodFigures(business, query)
      const rows = sellersAsked(business, query).map((seller) => ({ ...dealerRow(seller), ...figuresOf([seller]) }))
      const ordered = query.order === null ? rows : sorted(rows, query.order, query.desc, [...dealerKeys, ...periodKeys])
      if (!ordered) return refuse(context, '不支持该排序')
      return answer(context, { total: rows.length, records: pageOf(ordered, query), ...standOf(query), ...totalsOf(rows) })
    })
    .post('/appapi/channelAgent/dataList', async (context) => {
      const query = await bodyOf(context)
      const sales = business.salesIn(periodAsked(query))
      const rows = sellersAsked(business, query).map((seller) => ({ ...dealerRow(seller), ...sales.of(seller) }))
      const ordered = sorted(rows, query.order, query.desc, [...dealerKeys, ...salesKeys])
      return ordered ? answer(context, { total: rows.length, records: pageOf(ordered, query) }) : refuse(context, '不支持该排序')
    })
