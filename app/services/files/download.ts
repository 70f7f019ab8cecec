import { loginSignal } from '../../core/account/loginSignal'
import { showLoadingDuring } from '../../core/pages/showLoadingDuring'
import { showTextToast } from '../../core/pages/toast'
import { downloads } from '../../platform/downloads'

/** Downloads a URL to a file, with a loading indicator. Resolves to whether it succeeded. */
export async function download(url: string, path: string): Promise<boolean> {
  const outcome = await showLoadingDuring(downloads.toFile(url, path, { signal: loginSignal() }))
  if (outcome === 'failed') showTextToast('请求失败')
  return outcome === 'done'
}

/** Like `download`, but in the background. At most three of these downloads run at a time. */
export function queueDownload(url: string, path: string): Promise<boolean> {
  return new Promise((resolve) => {
    const stopListening = downloads.add(url, path, loginSignal()).onChange(({ isRunning, status }) => {
      if (isRunning) return
      stopListening()
      if (status === 'failed') showTextToast('下载失败')
      resolve(status === 'completed')
    })
  })
}
