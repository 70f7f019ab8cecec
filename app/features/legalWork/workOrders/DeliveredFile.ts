import { observable } from 'mobx'
import { FileInfoEntity } from '../../../records/files'
import type { WordOrderDetailFileList } from '../../../records/workOrders'
import { DownOpenShareTools } from '../../../services/files/DownOpenShareTools'
import { currentAddress } from '../../../services/files/fileHosts'
import { ResourceLibBatchDownLoad } from '../../../services/files/ResourceLibBatchDownLoad'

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
    this.follow() // it may have been asked for on an earlier visit
  }

  get isHere() {
    return this.state === 'here'
  }

  open = () => DownOpenShareTools.downloadOpenShareFile(this.url, { fileName: this.name, operationType: 'open' })

  /** Shows how its download goes on, if there is one. */
  follow() {
    const task = ResourceLibBatchDownLoad.downloadManager.find(this.url)
    if (!task) return
    const look = () => {
      this.percent = Math.floor(task.progress * 100)
      if (task.isRunning) this.state = 'coming'
      else this.state = task.status === 'completed' ? 'here' : 'failed'
    }
    look()
    if (!task.isRunning) return
    const stopListening = task.onChange(() => {
      look()
      if (!task.isRunning) stopListening()
    })
  }
}
