import { clipboard } from '../platform/clipboard'
import { showTextToast } from './pages/toast'

export async function copyContext(text: string, toastText = '复制成功') {
  await clipboard.writeText(text)
  showTextToast(toastText)
}
