import { BaseController } from '../../../core/BaseController'
import { pushNamed } from '../../../core/pages/navigator'
import { showTextToast } from '../../../core/pages/toast'
import { FileInfoEntity } from '../../../records/files'
import { list, text } from '../../../records/mapping'
import type { ResourceLibRows } from '../../../records/resources'
import { DownOpenShareTools } from '../../../services/files/DownOpenShareTools'
import { WechatTools } from '../../../services/WechatTools'
import { ImageVideoPreview } from '../../../ui/media/ImageVideoPreview'
import { LibraryDownloads } from '../downloads/LibraryDownloads'
import { showQueuedNote } from './showQueuedNote'

export const isFolder = ({ resourceType }: ResourceLibRows) => resourceType === 1
/** Whether the user can only view the entry, but not download or share it. */
export const isViewOnly = ({ type }: ResourceLibRows) => type === 2

/** Base class of the pages that list folders and files of the library. */
export class ResourceController<Args = unknown> extends BaseController<Args> {
  openEntry = async (entry: ResourceLibRows) => {
    if (isFolder(entry)) return void pushNamed('/resourceLib', { args: entry, preventDuplicates: false })
    const url = await this.getFileUrl(entry)
    if (!url || !this.isOnTop) return
    const name = entry.resourceName?.toLowerCase() ?? ''
    const options = { longPressSave: false, canSave: !isViewOnly(entry) }
    if (name.includes('.png')) ImageVideoPreview.openPreview([url], 0, options)
    else if (name.includes('.mp4')) ImageVideoPreview.openPreview([{ url, type: 'video' }], 0, options)
    else await DownOpenShareTools.downloadOpenShareFile(url, { fileName: entry.resourceName, operationType: 'open' })
  }

  share = async (entry: ResourceLibRows) => {
    const url = await this.getFileUrl(entry)
    if (url) await WechatTools.wechatShareFile(url, { title: entry.resourceName })
  }

  /** Downloads a file, or all files of a folder. */
  download = async ({ id }: ResourceLibRows) => {
    const { succeeded, result } = await this.getRequest(list(FileInfoEntity), '/appapi/resourceLibrary/getFileInfo', { params: { id } })
    if (!succeeded || !result) return
    if (result.length === 0) return showTextToast('无权限下载')
    if (await LibraryDownloads.add(result)) showQueuedNote()
  }

  private async getFileUrl({ osId }: ResourceLibRows) {
    return (await this.getRequest(text, `/appapi/resourceLibrary/getStorageUrl/?osId=${osId ?? ''}`)).dataString
  }
}
