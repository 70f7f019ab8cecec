import { showSelectDialogNew } from '../../ui/dialogs/showSelectDialogNew'
import { showActionSheet } from '../../ui/sheets/showActionSheet'
import { isWide } from '../core/screenForm'

/** Asks before something that can't be undone: by a sheet on phones, by a dialog on the wide forms. */
export async function askToConfirm(title: string, action = '确定'): Promise<boolean> {
  if (isWide) return showSelectDialogNew(title || action, { isDangerous: true })
  return (await showActionSheet({ sure: action }, { title, isDangerous: true })) === 'sure'
}
