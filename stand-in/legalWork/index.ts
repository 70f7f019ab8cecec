import { Hono } from 'hono'
import type { Area } from '../World'
import { contractPages } from './contractPages'
import { customerRecords } from './customerRecords'
import { evidence } from './evidence'
import { notepads } from './notepads'
import { opinions } from './opinions'
import { workOrders } from './workOrders'

/** The legal department's records on customers and groups. */
export const legalWork: Area = (world) =>
  new Hono()
    .route('/', contractPages(world))
    .route('/', customerRecords(world))
    .route('/', evidence(world))
    .route('/', notepads(world))
    .route('/', opinions(world))
    .route('/', workOrders(world))
