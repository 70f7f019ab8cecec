import { showTextToast } from '../../core/pages/toast'
import { waitFor } from '../../core/pages/waitFor'
import { files } from '../../platform/files'
import { http } from '../../platform/http'
import { util } from '../../platform/util'
import { downloadInTurn } from './download'
import { currentAddress } from './fileHosts'
import { isStorageGranted } from './storagePermission'

const folder = '/sdcard/download/QuilloryXiaoShou/朋友圈'
const newPath = (suffi: string) => `${folder}/${util.microTime()}.${suffi}`

/** Pictures and videos of posts, on their way to being shared. */
export const TimeLineBatchDownLoad = {
  /** The paths of the files in the order of their addresses, empty for each that failed; null when none was asked for. */
  async batchDownLoad(urls: string[], { suffi = 'png' } = {}): Promise<string[] | null> {
    if (!(await isStorageGranted())) {
      showTextToast('请打开存储权限')
      return null
    }
    if (urls.length === 0) return null
    const fetchInto = async (url: string) => {
      const path = newPath(suffi)
      return (await downloadInTurn(currentAddress(url), path)) ? path : ''
    }
    return waitFor(Promise.all(urls.map(fetchInto)))
  },

  /** The path of a picture that the user has just seen, and which so comes without a line too; empty when it does not come. */
  async keepSeen(url: string): Promise<string> {
    const path = newPath('png')
    const keep = async () => files.write(path, await http.getBytes(currentAddress(url)))
    return keep().then(
      () => path,
      () => '',
    )
  },

  /** Clears away all but one; without that one nothing, since then it is not known what is still needed. */
  async clearAllFile(kept: string) {
    if (!kept) return
    const paths = (await files.exists(folder)) ? await files.list(folder) : []
    for (const path of paths) if (path !== kept) await files.delete(path)
    showTextToast('清除成功')
  },
}
