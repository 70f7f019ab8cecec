/*
 * Gathers the marketplace's routes around one shared Market, so that an order changed through one
 * group of paths looks changed to the others. Only kindChoices gets no market, because its answers
 * are fixed lists.
 */
import { Hono } from 'hono'
import type { Area } from '../World'
import { authenticationPaths } from './authentication'
import { complaintPaths } from './complaints'
import { publishExampleOrders } from './exampleOrders'
import { kindChoices } from './kinds'
import { Market } from './Market'
import { marketOrderPaths } from './orders'
import { quotePaths } from './quotes'
import { walletPaths } from './wallet'

/** The marketplace, where lawyers hand over work to each other for money. */
export const market: Area = (world) => {
  const market = new Market(world)
  publishExampleOrders(market)
  // The groups are mounted at the root because their handlers spell out full paths such as
  // /appapi/lawMarketOrder/list.
  return new Hono()
    .route('/', kindChoices())
    .route('/', marketOrderPaths(market))
    .route('/', quotePaths(market))
    .route('/', complaintPaths(market))
    .route('/', authenticationPaths(market))
    .route('/', walletPaths(market))
}
