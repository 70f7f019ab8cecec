import { BaseController } from '../../core/BaseController'
import { Draft } from '../../core/Draft'
import { navigator, type Route } from '../../core/pages/navigator'

/**
 * Opens a dialog in which the user writes a text. A text that was not sent is restored the next time. If the text is still being
 * sent when the dialog opens again, the dialog closes once the text has arrived.
 */
export async function writeInDialog<Text extends object>(
  page: Route,
  draftName: string,
  start: Text,
  open: (draft: Draft<Text>) => { route: Route; closed: Promise<unknown> },
) {
  const writer = new BaseController(page)
  const draft = new Draft(writer, draftName, start)
  const dialog = open(draft)
  writer.complete = () => navigator.closeWithDialogs(dialog.route)
  await dialog.closed
  writer.close()
}
