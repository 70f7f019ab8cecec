import type { BaseController } from '../../../core/BaseController'
import { navigator, removeRouteUntil } from '../../../core/pages/navigator'
import { type WorkKind, WorkSent } from './studioEvents'

/** Closes a form that was sent, and the choice of a service that has led there, whatever lies over them. */
function leaveForm(controller: BaseController<any>) {
  if (controller.isClosed) return
  const selection = navigator.routes.findLast(({ name }) => name === '/selectService')
  controller.complete()
  if (selection) navigator.close(selection, true)
}

/** Back to the studio, where what was sent is listed. Who has gone elsewhere meanwhile stays where they are. */
export function showInStudio(controller: BaseController<any>, kind: WorkKind) {
  const isShown = !controller.isCovered
  if (isShown) removeRouteUntil('/digitalHumanIndex')
  leaveForm(controller)
  WorkSent.fire({ kind, isShown })
}

/** Back to where a clone was wanted. */
export function returnClone(controller: BaseController<any>, kind: WorkKind) {
  leaveForm(controller)
  WorkSent.fire({ kind, isShown: false })
}
