import { when } from 'mobx'
import { whileLoggedIn } from '../account/loginSignal'
import { loading } from './loading'
import { navigator, type Route } from './navigator'

/** Shows the loading indicator until `work` ends or the page closes. Never settles if the login has ended meanwhile. */
export function showLoadingDuring<T>(work: Promise<T>, text?: string, page: Route | undefined = navigator.topPage): Promise<T> {
  const pageClosed = Promise.withResolvers<void>()
  const stopWatching = when(() => page !== undefined && !navigator.routes.includes(page), pageClosed.resolve)
  void loading.during(Promise.race([work, pageClosed.promise]), text).finally(stopWatching)
  return whileLoggedIn(work)
}
