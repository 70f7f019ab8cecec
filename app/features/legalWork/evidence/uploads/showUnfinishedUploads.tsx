import type { Attachment } from '../../../../services/uploads/Attachment'
import { DialogBody } from '../../../../ui/dialogs/DialogBody'
import { showConfirmDialog } from '../../../../ui/dialogs/showConfirmDialog'

/** Asks what to do with files that are not uploaded yet. Resolves to undefined if the user returns to the form. */
export async function showUnfinishedUploads(unfinishedFiles: Attachment[]): Promise<'wait' | 'leaveOut' | undefined> {
  const failedCount = unfinishedFiles.filter(({ isStored }) => isStored === false).length
  const runningCount = unfinishedFiles.length - failedCount
  const stateText = [runningCount && `${runningCount}个文件正在上传`, failedCount && `${failedCount}个文件上传失败`]
    .filter(Boolean)
    .join('，')
  const body = <DialogBody title="文件未上传完">{stateText}</DialogBody>
  const options = { cancelText: '只保存已传完的', sureText: runningCount ? '传完再保存' : '重新上传', label: '文件未上传完' }
  const shouldWait = await showConfirmDialog(body, options)
  if (shouldWait === undefined) return undefined
  return shouldWait ? 'wait' : 'leaveOut'
}
