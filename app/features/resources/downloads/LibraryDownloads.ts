import { observable } from 'mobx'
import { loginSignal, whileLoggedIn } from '../../../core/account/loginSignal'
import { calculateSize } from '../../../core/helpers/ToolsUtil'
import { showTextToast } from '../../../core/pages/toast'
import { QLYNetwork } from '../../../core/requests/QLYNetwork'
import { files as disk } from '../../../platform/files'
import { FileInfoEntity } from '../../../records/files'
import { any, list } from '../../../records/mapping'
import { libraryPathOf, ResourceLibBatchDownLoad } from '../../../services/files/ResourceLibBatchDownLoad'
import { PersistentFileList } from './PersistentFileList'

/** Files that were requested, but have no download record on the back end yet. */
const unrecordedFiles = new PersistentFileList('/libraryDownloads')

/** Downloads files of the library to the phone, and adds a download record for each one to the back end. */
class LibraryDownloadsOfUser {
  /** Counts finished downloads that have a record, so that the list of records knows when to reload. */
  @observable accessor recorded = 0
  /** Ids of the files whose records are being added. */
  private readonly recordingIds = new Set<FileInfoEntity['id']>()

  /** Starts downloads. Resolves to false if the app may not store files on the phone. */
  async add(files: FileInfoEntity[]): Promise<boolean> {
    const isAllowed = await ResourceLibBatchDownLoad.batchDownLoad(files, this.record)
    const activeDownloads = new Set(ResourceLibBatchDownLoad.downloadFileList)
    void unrecordedFiles.add(files.filter((file) => activeDownloads.has(file)))
    return isAllowed
  }

  /** After a restart, lists interrupted downloads for a retry, and adds missing records of finished ones. */
  async restoreInterrupted() {
    const { downloadFileList, cutOffList } = ResourceLibBatchDownLoad
    const listedIds = new Set([...downloadFileList, ...cutOffList].map(({ id }) => id))
    const interruptedFiles: FileInfoEntity[] = []
    for (const file of await whileLoggedIn(unrecordedFiles.all())) {
      if (listedIds.has(file.id) || this.recordingIds.has(file.id)) continue
      if (await whileLoggedIn(disk.exists(libraryPathOf(file.catalogue)))) void this.record(file, addRecordIfMissing)
      else interruptedFiles.push(file)
    }
    ResourceLibBatchDownLoad.restoreUnfinished(interruptedFiles, this.record)
  }

  /** Retries downloads. Files of the library get a new URL, because their URLs expire. Other files have no id, and a permanent URL. */
  retry = async (files = ResourceLibBatchDownLoad.cutOffList) => {
    const login = loginSignal()
    for (const file of files) {
      if (file.id) {
        const { result, msg, isLost } = await getFileInfo(file)
        if (login.aborted) return
        if (isLost) return showTextToast(msg)
        file.storageUrl = result?.find(({ id }) => id === file.id)?.storageUrl ?? file.storageUrl
      }
      ResourceLibBatchDownLoad.retry([file])
    }
  }

  discard = (file: FileInfoEntity) => {
    void unrecordedFiles.remove(file)
    ResourceLibBatchDownLoad.discard(file)
  }

  private record = async (file: FileInfoEntity, add = addRecord) => {
    if (this.recordingIds.has(file.id)) return
    this.recordingIds.add(file.id)
    const isRecorded = file.isDownload || (await add(file)) // a file that was downloaded before already has a record
    this.recordingIds.delete(file.id)
    if (!isRecorded) return
    void unrecordedFiles.remove(file)
    this.recorded++
  }
}
export const LibraryDownloads = new LibraryDownloadsOfUser()

/** Returns the file, or all files of a folder. */
const getFileInfo = ({ id }: FileInfoEntity) =>
  QLYNetwork.request(list(FileInfoEntity), '/appapi/resourceLibrary/getFileInfo', { queryParams: { id } })

async function addRecord({ id, resourceName, catalogue, objectSize }: FileInfoEntity) {
  const params = { resourceId: id, fileName: resourceName, catalog: catalogue, fileSize: calculateSize(objectSize) }
  return (await QLYNetwork.request(any, '/appapi/downloadRecord/add', { method: 'post', params, isChange: true })).succeeded
}

/** Checks the back end first, because the record may have been added just before the app closed. */
async function addRecordIfMissing(file: FileInfoEntity) {
  const { succeeded, result } = await getFileInfo(file)
  return succeeded && (result?.some(({ isDownload }) => isDownload) || addRecord(file))
}
