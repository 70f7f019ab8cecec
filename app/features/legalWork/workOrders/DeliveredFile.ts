import { observable } from 'mobx'
import { files } from '../../../platform/files'
import { FileInfoEntity } from '../../../records/files'
import type { WordOrderDetailFileList } from '../../../records/workOrders'
import { DownOpenShareTools } from '../../../services/files/DownOpenShareTools'
import { replaceRetiredHost } from '../../../services/files/fileHosts'
import { libraryPathOf, ResourceLibBatchDownLoad } from '../../../services/files/ResourceLibBatchDownLoad'

/** A file of a work order, with the state of its download. */
export class DeliveredFile {
  readonly name: string
  readonly url: string
  /** Source and target of the download. */
  readonly info: FileInfoEntity
  @observable accessor state: 'remote' | 'downloading' | 'downloaded' | 'failed' = 'remote'
  @observable accessor percent = 0

  constructor({ originalName, resources }: WordOrderDetailFileList, path: string) {
    this.name = originalName ?? ''
    this.url = replaceRetiredHost(resources ?? '')
    this.info = FileInfoEntity.create({ catalogue: path, storageUrl: this.url })
    void this.updateState() // a download that was started earlier may still be running
  }

  get isDownloaded() {
    return this.state === 'downloaded'
  }

  open = () => DownOpenShareTools.downloadOpenShareFile(this.url, { fileName: this.name, operationType: 'open' })

  private get path() {
    return libraryPathOf(this.info.catalogue)
  }

  /** The download of this file. The same file can also belong to another work order, whose download is ignored. */
  private get task() {
    const task = ResourceLibBatchDownLoad.downloadManager.find(this.url)
    return task?.paths.has(this.path) ? task : null
  }

  /** Updates the state: the progress of a running download, otherwise whether the file is on the phone. */
  updateState = async () => {
    const { task } = this
    if (task?.isRunning) {
      this.state = 'downloading'
      this.percent = Math.floor(task.progress * 100)
      const stopListening = task.onChange(() => {
        stopListening()
        void this.updateState()
      })
      return
    }
    const isOnPhone = await files.exists(this.path)
    if (task === this.task) this.state = isOnPhone ? 'downloaded' : task ? 'failed' : 'remote'
  }
}
