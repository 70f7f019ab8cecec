import { when } from 'mobx'
import { loading } from './pages/loading'
import { navigator } from './pages/navigator'

/** The loading indicator shows until this has come. Whoever has left the page does not wait for it. */
export function waitHere<T>(work: Promise<T>, text?: string): Promise<T> {
  const page = navigator.topPage
  const left = Promise.withResolvers<void>()
  const stopWatching = when(() => page !== undefined && !navigator.routes.includes(page), left.resolve)
  void loading.during(Promise.race([work, left.promise]), text).finally(stopWatching)
  return work
}
