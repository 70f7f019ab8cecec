import type { BaseController } from '../BaseController'
import { navigator, type PageName, pushNamed } from './navigator'

/** For two pages that link to each other. If the page `name` is open below, closes the present page instead of opening a second copy. */
export function openOrReturnTo(controller: BaseController<any>, name: PageName) {
  if (navigator.openRouteNames.includes(name)) controller.leave()
  else void pushNamed(name)
}
