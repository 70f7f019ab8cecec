import { pushNamed } from '../../core/pages/navigator'
import { app } from '../../platform/app'
import type { Report } from './cards/CardData'

/** A report may turn the phone on its side; afterwards it is held upright again. */
export async function openReport({ route, args }: Report) {
  await pushNamed(route, { args })
  await app.allowOrientations('portraitUp', 'portraitDown')
}
