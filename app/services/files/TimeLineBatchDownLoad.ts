import { showTextToast } from '../../core/pages/toast'
import { waitFor } from '../../core/pages/waitFor'
import { files } from '../../platform/files'
import { util } from '../../platform/util'
import { downloadInTurn } from './download'
import { isStorageGranted } from './storagePermission'

const folder = '/sdcard/download/QuilloryXiaoShou/朋友圈'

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
      const path = `${folder}/${util.microTime()}.${suffi}`
      return (await downloadInTurn(url, path)) ? path : ''
    }
    return waitFor(Promise.all(urls.map(fetchInto)))
  },

  /** Clears away all but one; without that one nothing, since then it is not known what is still needed. */
  async clearAllFile(kept: string) {
    if (!kept) return
    const paths = (await files.exists(folder)) ? await files.list(folder) : []
    for (const path of paths) if (path !== kept) await files.delete(path)
    showTextToast('清除成功')
  },
}
