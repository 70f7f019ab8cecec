import { observable } from 'mobx'
import { showTextToast } from '../../core/pages/toast'
import { downloads } from '../../platform/downloads'
import type { FileInfoEntity } from '../../records/files'
import { downloadInTurn } from './download'
import { safePath } from './fileNames'
import { isStorageGranted } from './storagePermission'

const folder = '/sdcard/download/QuilloryXiaoShou/资源库'

class ResourceLibraryDownloads {
  /** What is on its way, and what has failed. */
  @observable accessor downloadFileList: FileInfoEntity[] = []
  readonly downloadManager = downloads

  /** Completes when the files are queued; `onDone` runs for each that has arrived. */
  async batchDownLoad(files: FileInfoEntity[], onDone: (file: FileInfoEntity) => void): Promise<void> {
    if (!(await isStorageGranted())) return showTextToast('请打开存储权限')
    for (const file of files) {
      const { storageUrl, catalogue, isDownload } = file
      const place = safePath(catalogue ?? '')
      if (storageUrl?.includes('http') && place && !isDownload) void this.add(file, storageUrl, `${folder}/${place}`, onDone)
    }
  }

  private async add(file: FileInfoEntity, url: string, path: string, onDone: (file: FileInfoEntity) => void) {
    const sameFile = this.downloadFileList.find(({ resourceName }) => resourceName === path)
    if (sameFile && downloads.find(url)?.isRunning) return
    this.remove(path)
    file.resourceName = path
    this.downloadFileList.push(file)
    if (!(await downloadInTurn(url, path))) return
    this.remove(path)
    onDone(file)
  }

  private remove(path: string) {
    this.downloadFileList = this.downloadFileList.filter(({ resourceName }) => resourceName !== path)
  }
}
export const ResourceLibBatchDownLoad = new ResourceLibraryDownloads()
