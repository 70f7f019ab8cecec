/*
 * Creates one Shop for the world, fills it with example orders and mounts the groups of paths on
 * it, which all share this instance, so stock taken through one group is missing in the others.
 */
import { Hono } from 'hono'
import type { Area } from '../World'
import { addressPaths } from './addressPaths'
import { cartPaths } from './cartPaths'
import { placeExampleOrders } from './exampleOrders'
import { memberPaths } from './memberPaths'
import { Shop } from './Shop'
import { shelfPaths } from './shelfPaths'
import { shopOrderPaths } from './shopOrderPaths'

/** The shop, whose stock decreases with each order. */
export const shop: Area = (world) => {
  const shop = new Shop(world)
  placeExampleOrders(shop)
  return new Hono()
    .route('/', memberPaths(shop))
    .route('/', shelfPaths(shop))
    .route('/', cartPaths(shop))
    .route('/', shopOrderPaths(shop))
    .route('/', addressPaths(shop))
}
