/*
 * Joins the statistics routes into one Hono app, with permission checks by path. Hono runs
 * handlers in the order of their registration, so the checks have to stay above the routes: a
 * route registered earlier would answer before its check ran. All routes read the same `business`.
 */
import { Hono } from 'hono'
import { requirePermission } from '../shared/requirePermission'
import type { Area } from '../World'
import { boardPermissions } from './permissions'
import { reports } from './reports'
import { saleBoards } from './saleBoards'
import { workBoards } from './workBoards'

export const statistics: Area = (world) => {
  const { business, caseWork } = world
  const { sales, operations, mediation, legal } = boardPermissions
  return new Hono()
    .use('/appapi/:area{warzone|channel.+|dataAnalysis}/*', requirePermission(world, ...sales))
    .use('/appapi/app/target/:change{update.+}', requirePermission(world, ...sales))
    .use('/appapi/operate/*', requirePermission(world, ...operations))
    .use('/appapi/mediatorStatistics/*', requirePermission(world, ...mediation))
    .use('/appapi/legalStatistics/*', requirePermission(world, ...legal))
    .route('/', saleBoards(business))
    .route('/', workBoards(business, caseWork))
    .route('/', reports(business))
}
