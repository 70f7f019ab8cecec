import { when } from 'mobx'
import { whileLoggedIn } from '../account/presentLogin'
import { loading } from './loading'
import { navigator, type Route } from './navigator'

/**
 * The loading indicator shows until this has come: whoever has left the page does not wait for it. What was to follow does not,
 * once the login has ended.
 */
export function waitFor<T>(work: Promise<T>, text?: string, page: Route | undefined = navigator.topPage): Promise<T> {
  const left = Promise.withResolvers<void>()
  const stopWatching = when(() => page !== undefined && !navigator.routes.includes(page), left.resolve)
  void loading.during(Promise.race([work, left.promise]), text).finally(stopWatching)
  return whileLoggedIn(work)
}
