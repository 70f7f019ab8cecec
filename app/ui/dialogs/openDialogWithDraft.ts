import { BaseController } from '../../core/BaseController'
import { Draft } from '../../core/Draft'
import { navigator, type Route } from '../../core/pages/navigator'

/**
 * Opens a dialog in which the user writes a text. A text that was not sent is restored the next time. If the text is still being
 * sent when the dialog opens again, the dialog closes once the text has arrived.
 */
export async function openDialogWithDraft<Text extends object>(
  page: Route,
  draftName: string,
  start: Text,
  openDialog: (draft: Draft<Text>) => { route: Route; closed: Promise<unknown> },
) {
  const controller = new BaseController(page)
  const draft = new Draft(controller, draftName, start)
  const dialog = openDialog(draft)
  controller.complete = () => navigator.closeWithDialogs(dialog.route)
  await dialog.closed
  controller.close()
}
