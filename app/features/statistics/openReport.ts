import { pushNamed } from '../../core/pages/navigator'
import { app } from '../../platform/app'
import type { Report } from './cards/CardData'

/** Opens a report. Afterwards returns to portrait, because the report may have rotated the phone. */
export async function openReport({ route, args }: Report) {
  await pushNamed(route, { args })
  await app.allowOrientations('portraitUp', 'portraitDown')
}
