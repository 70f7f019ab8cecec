import { showTextToast } from '../../../core/pages/toast'
import type { FileInfoEntity } from '../../../records/files'
import type { WordOrderDetailFileList } from '../../../records/workOrders'
import { makeNamesUnique, nameWithExtension, safeName } from '../../../services/files/fileNames'
import { openFile } from '../../../services/files/openFile'
import { ResourceLibBatchDownLoad } from '../../../services/files/ResourceLibBatchDownLoad'
import { showFileBar } from '../../../services/files/showFileBar'
import { DeliveredFile } from './DeliveredFile'

/** The files of a work order. They are downloaded to a folder of their own, each under a distinct name. */
export class DeliveredFiles {
  readonly all: DeliveredFile[]

  constructor(folder: string, records: WordOrderDetailFileList[]) {
    const names = makeNamesUnique(records.map(({ originalName, resources }) => nameWithExtension(originalName, resources ?? '')))
    this.all = records.map((record, index) => new DeliveredFile(record, `${folder}/${names[index]}`))
  }

  /** Downloads the missing files, or all files again if none is missing. */
  downloadAll = async () => {
    const files = this.all.filter(({ url }) => url)
    await Promise.all(files.map(({ updateState }) => updateState()))
    const missingFiles = files.filter(({ isDownloaded }) => !isDownloaded)
    return this.download(missingFiles.length ? missingFiles : files)
  }

  download = async (files: DeliveredFile[]) => {
    if (!files.length) return showTextToast('文件链接有误！')
    await ResourceLibBatchDownLoad.batchDownLoad(
      files.map(({ info }) => info),
      showDownloaded,
    )
    for (const file of files) void file.updateState()
  }
}

function showDownloaded({ resourceName, catalogue, storageUrl }: FileInfoEntity) {
  const file = { path: resourceName!, name: safeName(catalogue), url: storageUrl! }
  showFileBar({ title: '下载成功', path: file.path, onOpen: () => void openFile(file) })
}
