import { clipboard } from '../../platform/clipboard'
import { showErrorToast, showTextToast } from '../pages/toast'

/** Copies a text to the clipboard, and shows whether that has worked. */
export async function copyContext(text: string, toastText = '复制成功') {
  try {
    await clipboard.writeText(text)
  } catch {
    return showErrorToast('复制失败')
  }
  showTextToast(toastText)
  return true
}
