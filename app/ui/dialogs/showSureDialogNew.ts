import { showBillSureDialog } from './showBillSureDialog'

/** Shows a notice, often without a title. Only its button closes it. Resolves when it has been closed. */
export const showSureDialogNew = (content: string, { title, sureText }: { title?: string; sureText?: string } = {}) =>
  showBillSureDialog(content, title, { sureText })
