import { observable } from 'mobx'
import { QLYNetwork } from '../../../core/requests/QLYNetwork'
import { calculateSize } from '../../../core/ToolsUtil'
import type { FileInfoEntity } from '../../../records/files'
import { any } from '../../../records/mapping'
import { ResourceLibBatchDownLoad } from '../../../services/files/ResourceLibBatchDownLoad'
import { KeptFiles } from './KeptFiles'

/** What has been asked for and is not here. */
const wanted = new KeptFiles('libraryDownloads')
/** What is here, though the back end does not know it yet. */
const unrecorded = new KeptFiles('libraryRecords')

/** Takes files from the library to the phone, and each that has arrived into the user's list of downloads. */
class LibraryDownloadsOfUser {
  /** How many have come into the list in this run of the app. */
  @observable accessor recorded = 0
  /** Those that the back end is being told of. */
  private readonly recording = new Set<FileInfoEntity['id']>()

  /** Answers whether the phone may keep files. */
  async add(files: FileInfoEntity[]): Promise<boolean> {
    const isAllowed = await ResourceLibBatchDownLoad.batchDownLoad(files, this.take)
    const coming = new Set(ResourceLibBatchDownLoad.downloadFileList)
    void wanted.add(files.filter((file) => coming.has(file)))
    return isAllowed
  }

  /** After a restart, what was cut off can be tried again, and what had arrived comes into the list. */
  async goOn() {
    ResourceLibBatchDownLoad.bringBack(await wanted.all(), this.take)
    for (const file of await unrecorded.all()) void this.record(file)
  }

  giveUp = (file: FileInfoEntity) => {
    void wanted.remove(file)
    ResourceLibBatchDownLoad.giveUp(file)
  }

  private take = (file: FileInfoEntity) => {
    void unrecorded.add([file])
    void wanted.remove(file)
    void this.record(file)
  }

  private async record(file: FileInfoEntity) {
    if (this.recording.has(file.id)) return
    this.recording.add(file.id)
    const isKnown = file.isDownload || (await tellBackEnd(file)) // one that was fetched once more has its record already
    this.recording.delete(file.id)
    if (!isKnown) return
    void unrecorded.remove(file)
    this.recorded++
  }
}
export const LibraryDownloads = new LibraryDownloadsOfUser()

async function tellBackEnd({ id, resourceName, catalogue, objectSize }: FileInfoEntity) {
  const params = { resourceId: id, fileName: resourceName, catalog: catalogue, fileSize: calculateSize(objectSize) }
  return (await QLYNetwork.request(any, '/appapi/downloadRecord/add', { method: 'post', params, once: true })).succeeded
}
