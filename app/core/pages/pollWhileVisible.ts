import { when } from 'mobx'
import { wait } from '../../platform/wait'
import { isAppInForeground } from './isPageVisible'
import { navigator, type Route } from './navigator'

/**
 * Calls `check` at intervals until it resolves to true or the page closes. Pauses while the page is covered or the app is in the
 * background. A call that was due meanwhile follows as soon as the user is back.
 */
export async function pollWhileVisible(page: Route, intervalMs: number, check: () => Promise<boolean>): Promise<void> {
  const isClosed = () => !navigator.routes.includes(page)
  for (;;) {
    await wait(intervalMs)
    await when(() => isClosed() || (isAppInForeground.get() && navigator.topPage === page))
    if (isClosed() || (await check())) return
  }
}
