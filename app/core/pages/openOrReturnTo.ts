import type { BaseController } from '../BaseController'
import { navigator, type PageName, pushNamed } from './navigator'

/** For two pages that link to each other. If the other one is already open, closes this one instead of opening it again. */
export function openOrReturnTo(present: BaseController<any>, name: PageName) {
  if (navigator.openRouteNames.includes(name)) present.leave()
  else void pushNamed(name)
}
