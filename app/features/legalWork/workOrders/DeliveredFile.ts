import { observable } from 'mobx'
import { files } from '../../../platform/files'
import { FileInfoEntity } from '../../../records/files'
import type { WordOrderDetailFileList } from '../../../records/workOrders'
import { DownOpenShareTools } from '../../../services/files/DownOpenShareTools'
import { currentAddress } from '../../../services/files/fileHosts'
import { placeInLibrary, ResourceLibBatchDownLoad } from '../../../services/files/ResourceLibBatchDownLoad'

/** A file that a work order delivers, and how far it is on its way to the phone. */
export class DeliveredFile {
  readonly name: string
  readonly url: string
  /** For the download: where it goes to and where it comes from. */
  readonly info: FileInfoEntity
  @observable accessor state: 'remote' | 'coming' | 'here' | 'failed' = 'remote'
  @observable accessor percent = 0

  constructor({ originalName, resources }: WordOrderDetailFileList, place: string) {
    this.name = originalName ?? ''
    this.url = currentAddress(resources ?? '')
    this.info = FileInfoEntity.create({ catalogue: place, storageUrl: this.url })
    void this.follow() // it may have been asked for on an earlier visit
  }

  get isHere() {
    return this.state === 'here'
  }

  open = () => DownOpenShareTools.downloadOpenShareFile(this.url, { fileName: this.name, operationType: 'open' })

  private get place() {
    return placeInLibrary(this.info.catalogue)
  }

  /** Another work order may have the same file: that one's download is none of this. */
  private get task() {
    const task = ResourceLibBatchDownLoad.downloadManager.find(this.url)
    return task?.paths.has(this.place) ? task : null
  }

  /** Shows how its download goes on, and else whether it lies there. */
  follow = async () => {
    const { task } = this
    if (task?.isRunning) {
      this.state = 'coming'
      this.percent = Math.floor(task.progress * 100)
      const stopListening = task.onChange(() => {
        stopListening()
        void this.follow()
      })
      return
    }
    const isHere = await files.exists(this.place)
    if (task === this.task) this.state = isHere ? 'here' : task ? 'failed' : 'remote'
  }
}
