import { when } from 'mobx'
import { wait } from '../../platform/wait'
import { isAppInForeground } from './isPageVisible'
import { navigator, type Route } from './navigator'

/**
 * Calls `check` at intervals until it resolves to true or the page closes. Pauses while another page covers this one or the app
 * is in the background. If a call was due during the pause, it follows as soon as the page is visible again.
 */
export async function pollWhileVisible(page: Route, intervalMs: number, check: () => Promise<boolean>): Promise<void> {
  const isClosed = () => !navigator.routes.includes(page)
  for (;;) {
    await wait(intervalMs)
    await when(() => isClosed() || (isAppInForeground.get() && navigator.topPage === page))
    if (isClosed() || (await check())) return
  }
}
