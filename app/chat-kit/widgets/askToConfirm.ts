import { showSelectDialogNew } from '../../ui/dialogs/showSelectDialogNew'
import { showActionSheet } from '../../ui/sheets/showActionSheet'
import { isWide } from '../core/wideLayout'

/** Asks for confirmation of something that can't be undone: with a sheet, or with a dialog in the wide layout. */
export async function askToConfirm(title: string, action = '确定'): Promise<boolean> {
  if (isWide) return showSelectDialogNew(title || action, { isDangerous: true })
  return (await showActionSheet({ sure: action }, { title, isDangerous: true })) === 'sure'
}
