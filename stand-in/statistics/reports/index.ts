import { Hono } from 'hono'
import type { Business } from '../Business'
import { comparisons } from './comparisons'
import { dealerReports } from './dealers'
import { departmentBoards } from './departments'
import { membershipReports } from './memberships'
import { staffReports } from './staff'

/** What the report pages show. */
export const reports = (business: Business) =>
  [dealerReports, staffReports, departmentBoards, membershipReports, comparisons].reduce(
    (all, area) => all.route('/', area(business)),
    new Hono(),
  )
