import type { BaseController } from '../../../core/BaseController'
import { navigator, removeRouteUntil } from '../../../core/pages/navigator'
import { type WorkKind, WorkSent } from './studioEvents'

/** Back to the studio, where what was sent is listed. Who has gone elsewhere meanwhile stays where they are. */
export function showInStudio(controller: BaseController<any>, kind: WorkKind) {
  const isShown = !controller.isCovered
  if (isShown) removeRouteUntil('/digitalHumanIndex')
  controller.leave()
  WorkSent.fire({ kind, isShown })
}

/** Back to where a clone was wanted, behind the choice of its service. */
export function returnClone(controller: BaseController<any>, kind: WorkKind) {
  if (!controller.isClosed) {
    const selection = navigator.routes.findLast(({ name }) => name === '/selectService')
    controller.complete()
    if (selection) navigator.close(selection, true)
  }
  WorkSent.fire({ kind, isShown: false })
}
