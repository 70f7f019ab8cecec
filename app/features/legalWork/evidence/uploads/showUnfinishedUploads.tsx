import type { Attachment } from '../../../../services/uploads/Attachment'
import { DialogBody } from '../../../../ui/dialogs/DialogBody'
import { showConfirmDialog } from '../../../../ui/dialogs/showConfirmDialog'

/** Asks what to do with files that are not uploaded yet. Resolves to undefined if the user returns to the form. */
export async function showUnfinishedUploads(missing: Attachment[]): Promise<'wait' | 'leaveOut' | undefined> {
  const failed = missing.filter(({ isStored }) => isStored === false).length
  const running = missing.length - failed
  const state = [running && `${running}个文件正在上传`, failed && `${failed}个文件上传失败`].filter(Boolean).join('，')
  const body = <DialogBody title="文件未上传完">{state}</DialogBody>
  const options = { cancelText: '只保存已传完的', sureText: running ? '传完再保存' : '重新上传', label: '文件未上传完' }
  const waits = await showConfirmDialog(body, options)
  if (waits === undefined) return undefined
  return waits ? 'wait' : 'leaveOut'
}
