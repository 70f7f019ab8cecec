import { presentLogin } from '../../core/account/presentLogin'
import { showTextToast } from '../../core/pages/toast'
import { waitFor } from '../../core/pages/waitFor'
import { downloads } from '../../platform/downloads'

/** Downloads a URL to a file, with a loading indicator. Resolves to whether it succeeded. */
export async function download(url: string, path: string): Promise<boolean> {
  const outcome = await waitFor(downloads.toFile(url, path, { signal: presentLogin() }))
  if (outcome === 'failed') showTextToast('请求失败')
  return outcome === 'done'
}

/** Like `download`, but in the background. At most three of these downloads run at a time. */
export function downloadInTurn(url: string, path: string): Promise<boolean> {
  return new Promise((resolve) => {
    const stopListening = downloads.add(url, path, presentLogin()).onChange(({ isRunning, status }) => {
      if (isRunning) return
      stopListening()
      if (status === 'failed') showTextToast('下载失败')
      resolve(status === 'completed')
    })
  })
}
