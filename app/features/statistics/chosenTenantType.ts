import { navigator } from '../../core/pages/navigator'
import { StatisticsController } from './StatisticsController'

const allTenants = 1

/** The type of tenants for a report: as selected on the statistics tab, or all if that tab has not been opened. */
export function chosenTenantType(): number {
  const controller = navigator.routes.map(({ controllers }) => controllers.get(StatisticsController)).find(Boolean)
  return (controller as StatisticsController | undefined)?.agentTenantType ?? allTenants
}
