import { Hono } from 'hono'
import type { Business } from '../Business'
import { comparisons } from './comparisons'
import { dealerReports } from './dealers'
import { departmentBoards } from './departments'
import { membershipReports } from './memberships'
import { channelStaffReports } from './staff'

/** The data of the report pages. */
export const reports = (business: Business): Hono =>
  new Hono()
    .route('/', comparisons(business))
    .route('/', dealerReports(business))
    .route('/', departmentBoards(business))
    .route('/', membershipReports(business))
    .route('/', channelStaffReports(business))
