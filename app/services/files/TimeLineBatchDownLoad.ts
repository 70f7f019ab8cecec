import { showLoadingDuring } from '../../core/pages/showLoadingDuring'
import { showTextToast } from '../../core/pages/toast'
import { files } from '../../platform/files'
import { http } from '../../platform/http'
import { util } from '../../platform/util'
import { queueDownload } from './download'
import { replaceRetiredHost } from './fileHosts'
import { requestStoragePermission } from './storagePermission'

const folder = '/sdcard/download/QuilloryXiaoShou/朋友圈'
const createPath = (suffi: string) => `${folder}/${util.microTime()}.${suffi}`

/** Downloads images and videos of posts, so that they can be shared. */
export const TimeLineBatchDownLoad = {
  /**
   * Resolves to the paths of the files in the order of `urls`, with '' for each that failed. Null if there is nothing to
   * download, or without the permission to store files.
   */
  async batchDownLoad(urls: string[], { suffi = 'png' } = {}): Promise<string[] | null> {
    if (!(await requestStoragePermission())) {
      showTextToast('请打开存储权限')
      return null
    }
    if (urls.length === 0) return null
    const downloadToPath = async (url: string) => {
      const path = createPath(suffi)
      return (await queueDownload(replaceRetiredHost(url), path)) ? path : ''
    }
    return showLoadingDuring(Promise.all(urls.map(downloadToPath)))
  },

  /** Stores an image that was just on the screen, and so is available offline. Resolves to its path, or to '' on failure. */
  async storeShownImage(url: string): Promise<string> {
    const path = createPath('png')
    const storeImage = async () => files.write(path, await http.getBytes(replaceRetiredHost(url)))
    return storeImage().then(
      () => path,
      () => '',
    )
  },

  /** Deletes all files but `keptPath`. If `keptPath` is empty, deletes nothing, because it is unknown which file is still needed. */
  async clearAllFile(keptPath: string) {
    if (!keptPath) return
    const paths = (await files.exists(folder)) ? await files.list(folder) : []
    for (const path of paths) if (path !== keptPath) await files.delete(path)
    showTextToast('清除成功')
  },
}
