import { when } from 'mobx'
import { wait } from '../../platform/wait'
import { isInFront } from './isSeen'
import { navigator, type Route } from './navigator'

/**
 * Asks again and again until the answer is true or the page has closed. It rests while the page is covered or the app in the
 * background, and asks at once when the user is back and the time has come meanwhile.
 */
export async function whileSeen(page: Route, everyMs: number, ask: () => Promise<boolean>): Promise<void> {
  const isClosed = () => !navigator.routes.includes(page)
  for (;;) {
    await wait(everyMs)
    await when(() => isClosed() || (isInFront.get() && navigator.topPage === page))
    if (isClosed() || (await ask())) return
  }
}
