import { showBillSureDialog } from './showBillSureDialog'

/** A notice that often has no title. Completes when its button, which alone closes it, was tapped. */
export const showSureDialogNew = (content: string, { title, sureText }: { title?: string; sureText?: string } = {}) =>
  showBillSureDialog(content, title, { sureText })
