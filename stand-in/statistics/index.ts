import { Hono } from 'hono'
import { onlyWith } from '../shared/onlyWith'
import type { Area } from '../World'
import { boardPermissions } from './permissions'
import { reports } from './reports'
import { saleBoards } from './saleBoards'
import { workBoards } from './workBoards'

export const statistics: Area = (world) => {
  const { business, caseWork } = world
  const { sales, operations, mediation, legal } = boardPermissions
  return new Hono()
    .use('/appapi/:area{warzone|channel.+|dataAnalysis}/*', onlyWith(world, ...sales))
    .use('/appapi/app/target/:change{update.+}', onlyWith(world, ...sales))
    .use('/appapi/operate/*', onlyWith(world, ...operations))
    .use('/appapi/mediatorStatistics/*', onlyWith(world, ...mediation))
    .use('/appapi/legalStatistics/*', onlyWith(world, ...legal))
    .route('/', saleBoards(business))
    .route('/', workBoards(business, caseWork))
    .route('/', reports(business))
}
