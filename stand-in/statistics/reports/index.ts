import { Hono } from 'hono'
import type { Business } from '../Business'
import { dealerReports } from './dealers'
import { staffReports } from './staff'

/** What the report pages show. */
export const reports = (business: Business) => new Hono().route('/', dealerReports(business)).route('/', staffReports(business))
