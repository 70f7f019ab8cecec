import { loading } from '../../core/loading'
import { showTextToast } from '../../core/toast'
import { downloads } from '../../platform/downloads'

/** Fetches an address into a file while the user waits, and tells whether it is there. */
export async function download(url: string, path: string): Promise<boolean> {
  const isHere = (await loading.during(downloads.toFile(url, path))) === 'done'
  if (!isHere) showTextToast('请求失败')
  return isHere
}
