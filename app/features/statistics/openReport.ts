import { pushNamed } from '../../core/pages/navigator'
import { app } from '../../platform/app'
import type { ReportLink } from './cards/CardData'

/** Opens a report. Afterwards returns to portrait, because the report may have rotated the phone. */
export async function openReport({ route, args }: ReportLink) {
  await pushNamed(route, { args })
  await app.allowOrientations('portraitUp', 'portraitDown')
}
