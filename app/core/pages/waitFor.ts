import { when } from 'mobx'
import { loading } from './loading'
import { navigator, type Route } from './navigator'

/** The loading indicator shows until this has come. Whoever has left the page does not wait for it. */
export function waitFor<T>(work: Promise<T>, text?: string, page: Route | undefined = navigator.topPage): Promise<T> {
  const left = Promise.withResolvers<void>()
  const stopWatching = when(() => page !== undefined && !navigator.routes.includes(page), left.resolve)
  void loading.during(Promise.race([work, left.promise]), text).finally(stopWatching)
  return work
}
