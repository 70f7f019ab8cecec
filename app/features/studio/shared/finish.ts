import type { BaseController } from '../../../core/BaseController'
import { navigator, removeRouteUntil } from '../../../core/pages/navigator'
import { type WorkKind, WorkSubmitted } from './studioEvents'

/** Closes a form that was sent, and the page below it where the user has chosen a service. Pages on top of the form stay open. */
function leaveForm(controller: BaseController<any>) {
  if (controller.isClosed) return
  const selectionRoute = navigator.routes.findLast(({ name }) => name === '/selectService')
  controller.complete()
  if (selectionRoute) navigator.close(selectionRoute, true)
}

/** Returns to the studio, which lists the new work. If the user has opened another page, that one stays. */
export function showInStudio(controller: BaseController<any>, kind: WorkKind) {
  const isShown = !controller.isCovered
  if (isShown) removeRouteUntil('/digitalHumanIndex')
  leaveForm(controller)
  WorkSubmitted.fire({ kind, isShown })
}

/** Returns to the page from which the user went to choose a service: the form for a new video, or the studio. */
export function returnWithClone(controller: BaseController<any>, kind: WorkKind) {
  leaveForm(controller)
  WorkSubmitted.fire({ kind, isShown: false })
}
