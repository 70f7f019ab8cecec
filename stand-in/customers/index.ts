/*
 * Joins the routes for intended customers, the public pool and deals, all built on one world.
 */
import { Hono } from 'hono'
import type { Area } from '../World'
import { deals } from './deals'
import { intendedCustomers } from './intended'
import { publicPool } from './publicPool'

export const customers: Area = (world) =>
  new Hono().route('/', intendedCustomers(world)).route('/', publicPool(world)).route('/', deals(world))
