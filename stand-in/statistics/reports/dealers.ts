/*
 * Lists sellers with their sales, either by day, week and month against targets or for one
 * requested period. Both routes select sellers with `findSellers`, join the columns of `dealerRow`
 * with the figures, and leave sorting and paging to `respondSorted`. The keys passed to it are the
 * columns a request may sort by.
 */
import { Hono } from 'hono'
import { bodyOf } from '../../shared/responses'
import type { Business } from '../Business'
import { matchesTenantType } from '../matchesTenantType'
import { requestedPeriod } from '../periods'
import type { Seller } from '../sellers'
import { createPeriodFigures, monthProgress, periodKeys, totalsOf } from './periodFigures'
import { respondSorted } from './respondSorted'

const tags = { 1: '合伙人', 2: '加盟', 3: '特约' }
const dealerKeys = ['tag', 'status', 'regionName', 'location', 'channelManager']
const salesKeys = ['userCount', 'yearCount', 'billAmount', 'saleAmount']

/**
 * Sellers without a manager show their war zone in place of a region.
 */
const dealerRow = ({ agentId, agentName, principal, agentTag, status, location, manager, warZone }: Seller) => ({
  agentId,
  agentName,
  principalName: principal.nickname,
  tag: tags[agentTag],
  status: status ? '正常' : '解约',
  regionName: manager?.region.regionName ?? warZone?.warzoneName,
  location,
  channelManager: manager?.nickName,
  channelDirector: manager?.region.channelDirector,
})

/** Returns the requested sellers. With "agentType" 2 these are dealers, with null all sellers. */
function findSellers(
  { sellers: { dealers, departments } }: Business,
  { agentType, agentTenantType, status, searchKey }: Record<string, any>,
) {
  // A missing `agentType` is not null, so it selects dealers alone.
  const sellers: Seller[] = agentType === null ? [...dealers, ...departments] : dealers
  // To get sellers of every status, a request has to send null; leaving `status` out does not
  // switch this filter off. A missing `searchKey` becomes the empty text, which every name
  // includes.
  return sellers.filter(
    (seller) =>
      matchesTenantType(agentTenantType)(seller) &&
      (status === null || seller.status === status) &&
      seller.agentName.includes(searchKey ?? ''),
  )
}

export const dealerReports = (business: Business) =>
  new Hono()
    .post('/appapi/channelAgent/dataGather', async (context) => {
      const query = await bodyOf(context)
      const figuresOf = createPeriodFigures(business, query)
      const rows = findSellers(business, query).map((seller) => ({ ...dealerRow(seller), ...figuresOf([seller]) }))
      // The totals are taken from all rows before paging, so they stay the same on each page.
      return respondSorted(context, rows, query, [...dealerKeys, ...periodKeys], { ...monthProgress(query), ...totalsOf(rows) })
    })
    .post('/appapi/channelAgent/dataList', async (context) => {
      const query = await bodyOf(context)
      const sales = business.salesIn(requestedPeriod(query))
      const rows = findSellers(business, query).map((seller) => ({ ...dealerRow(seller), ...sales.of(seller) }))
      return respondSorted(context, rows, query, [...dealerKeys, ...salesKeys])
    })
