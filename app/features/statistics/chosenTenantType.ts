import { navigator } from '../../core/pages/navigator'
import { StatisticsController } from './StatisticsController'

const everyone = 1

/** The type of tenants for a report: as selected on the statistics tab, or all if that tab is not open. */
export function chosenTenantType(): number {
  const tab = navigator.routes.map(({ controllers }) => controllers.get(StatisticsController)).find(Boolean)
  return (tab as StatisticsController | undefined)?.agentTenantType ?? everyone
}
