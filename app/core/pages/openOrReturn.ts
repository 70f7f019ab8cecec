import type { BaseController } from '../BaseController'
import { navigator, type PageName, pushNamed } from './navigator'

/** For two pages that lead to each other, and never pile up: where the other one is open already, the present one closes. */
export function openOrReturn(present: BaseController<any>, name: PageName) {
  if (navigator.openRouteNames.includes(name)) present.leave()
  else void pushNamed(name)
}
