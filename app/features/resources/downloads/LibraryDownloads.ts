import { observable } from 'mobx'
import { presentLogin } from '../../../core/account/presentLogin'
import { calculateSize } from '../../../core/helpers/ToolsUtil'
import { showTextToast } from '../../../core/pages/toast'
import { QLYNetwork } from '../../../core/requests/QLYNetwork'
import { files as disk } from '../../../platform/files'
import { FileInfoEntity } from '../../../records/files'
import { any, list } from '../../../records/mapping'
import { placeInLibrary, ResourceLibBatchDownLoad } from '../../../services/files/ResourceLibBatchDownLoad'
import { KeptFiles } from './KeptFiles'

/** What has been asked for and is not in the user's list of downloads yet. */
const wanted = new KeptFiles('/libraryDownloads')

/** Takes files from the library to the phone, and each that has arrived into the user's list of downloads. */
class LibraryDownloadsOfUser {
  /** How many have come into the list in this run of the app. */
  @observable accessor recorded = 0
  /** Those that the back end is being told of. */
  private readonly recording = new Set<FileInfoEntity['id']>()

  /** Answers whether the phone may keep files. */
  async add(files: FileInfoEntity[]): Promise<boolean> {
    const isAllowed = await ResourceLibBatchDownLoad.batchDownLoad(files, this.record)
    const coming = new Set(ResourceLibBatchDownLoad.downloadFileList)
    void wanted.add(files.filter((file) => coming.has(file)))
    return isAllowed
  }

  /** After a restart, what was cut off can be tried again, and what had arrived comes into the list. */
  async goOn() {
    const login = presentLogin()
    const { downloadFileList, cutOffList } = ResourceLibBatchDownLoad
    const known = new Set([...downloadFileList, ...cutOffList].map(({ id }) => id))
    const missing: FileInfoEntity[] = []
    for (const file of await wanted.all()) {
      if (known.has(file.id) || this.recording.has(file.id)) continue
      if (await disk.exists(placeInLibrary(file.catalogue))) void this.record(file, tellUnlessKnown)
      else missing.push(file)
    }
    if (!login.aborted) ResourceLibBatchDownLoad.bringBack(missing, this.record)
  }

  /** The address that the library gave for a file holds only for a while; that of a delivered one stays. */
  tryAgain = async (files = ResourceLibBatchDownLoad.cutOffList) => {
    const login = presentLogin()
    for (const file of files) {
      if (file.id) {
        const { result, msg, isLost } = await infoOf(file)
        if (login.aborted) return
        if (isLost) return showTextToast(msg)
        file.storageUrl = result?.find(({ id }) => id === file.id)?.storageUrl ?? file.storageUrl
      }
      ResourceLibBatchDownLoad.tryAgain([file])
    }
  }

  giveUp = (file: FileInfoEntity) => {
    void wanted.remove(file)
    ResourceLibBatchDownLoad.giveUp(file)
  }

  private record = async (file: FileInfoEntity, tell = tellBackEnd) => {
    if (this.recording.has(file.id)) return
    this.recording.add(file.id)
    const isKnown = file.isDownload || (await tell(file)) // one that was fetched once more has its record already
    this.recording.delete(file.id)
    if (!isKnown) return
    void wanted.remove(file)
    this.recorded++
  }
}
export const LibraryDownloads = new LibraryDownloadsOfUser()

/** Of a folder, all the files in it. */
const infoOf = ({ id }: FileInfoEntity) =>
  QLYNetwork.request(list(FileInfoEntity), '/appapi/resourceLibrary/getFileInfo', { queryParams: { id } })

async function tellBackEnd({ id, resourceName, catalogue, objectSize }: FileInfoEntity) {
  const params = { resourceId: id, fileName: resourceName, catalog: catalogue, fileSize: calculateSize(objectSize) }
  return (await QLYNetwork.request(any, '/appapi/downloadRecord/add', { method: 'post', params, once: true })).succeeded
}

/** It may have been told just before the app was closed. */
async function tellUnlessKnown(file: FileInfoEntity) {
  const { succeeded, result } = await infoOf(file)
  return succeeded && (result?.some(({ isDownload }) => isDownload) || tellBackEnd(file))
}
