import { clipboard } from '../platform/clipboard'
import { showTextToast } from './toast'

export async function copyContext(text: string, toastText = '复制成功') {
  await clipboard.writeText(text)
  showTextToast(toastText)
}
