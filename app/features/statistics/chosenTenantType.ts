import { navigator } from '../../core/pages/navigator'
import { StatisticsController } from './StatisticsController'

const everyone = 1

/** Whose figures a report is to show: what was chosen on the statistics tab, where that is open. */
export function chosenTenantType(): number {
  const tab = navigator.routes.map(({ controllers }) => controllers.get(StatisticsController)).find(Boolean)
  return (tab as StatisticsController | undefined)?.agentTenantType ?? everyone
}
