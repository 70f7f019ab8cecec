import { observableShallow } from 'mobx'
import { loginSignal } from '../../core/account/loginSignal'
import { AccountEnd } from '../../core/events'
import { showTextToast } from '../../core/pages/toast'
import { downloads } from '../../platform/downloads'
import { files as disk } from '../../platform/files'
import type { FileInfoEntity } from '../../records/files'
import { queueDownload } from './download'
import { safePath } from './fileNames'
import { requestStoragePermission } from './storagePermission'

const folder = '/sdcard/download/QuilloryXiaoShou/资源库'

/** The path at which a file of the library is stored on the phone. It can't leave the library's folder. */
export const libraryPathOf = (catalogue: string | null) => `${folder}/${safePath(catalogue ?? '')}`

type OnFileDone = (file: FileInfoEntity) => void

interface Download {
  file: FileInfoEntity
  onDone: OnFileDone
}

const pathOf = ({ file }: Download) => libraryPathOf(file.catalogue)

class ResourceLibraryDownloads {
  @observableShallow private accessor runningDownloads: Download[] = []
  /** Failed downloads, with their callbacks for a retry. */
  @observableShallow private accessor failedDownloads: Download[] = []
  readonly downloadManager = downloads

  constructor() {
    AccountEnd.on(() => {
      this.runningDownloads = []
      this.failedDownloads = []
    })
  }

  /** Files that are queued or being downloaded, in the order of the requests. */
  get downloadFileList(): FileInfoEntity[] {
    return this.runningDownloads.map(({ file }) => file)
  }

  /** Files whose download failed and can be retried. */
  get cutOffList(): FileInfoEntity[] {
    return this.failedDownloads.map(({ file }) => file)
  }

  /**
   * Queues files for download, except those that are already on the phone. Resolves to false without the permission to store
   * files, or if the login has ended. `onDone` is called for each downloaded file.
   */
  async batchDownLoad(files: FileInfoEntity[], onDone: OnFileDone): Promise<boolean> {
    const login = loginSignal()
    if (!(await requestStoragePermission())) {
      showTextToast('请打开存储权限')
      return false
    }
    const newDownloads: Download[] = []
    const takenPaths = new Set(this.runningDownloads.map(pathOf))
    for (const file of files) {
      const { storageUrl, catalogue, isDownload } = file
      const path = libraryPathOf(catalogue)
      if (!storageUrl?.includes('http') || !safePath(catalogue ?? '') || takenPaths.has(path)) continue
      if (isDownload && (await disk.exists(path))) continue
      takenPaths.add(path)
      file.resourceName = path
      newDownloads.push({ file, onDone })
    }
    if (login.aborted) return false
    this.queue(newDownloads)
    return true
  }

  private queue(newDownloads: Download[]) {
    const paths = new Set(newDownloads.map(pathOf))
    this.failedDownloads = this.failedDownloads.filter((download) => !paths.has(pathOf(download)))
    this.runningDownloads = [...this.runningDownloads, ...newDownloads]
    for (const download of newDownloads) void this.runDownload(download)
  }

  private async runDownload(download: Download) {
    const isDownloaded = await queueDownload(download.file.storageUrl!, pathOf(download))
    if (!this.runningDownloads.includes(download)) return // the user has signed out, or another one has logged in
    this.runningDownloads = this.runningDownloads.filter((other) => other !== download)
    if (isDownloaded) download.onDone(download.file)
    else this.failedDownloads = [...this.failedDownloads, download]
  }

  /** Adds unfinished downloads of an earlier run, so that they can be retried. */
  restoreUnfinished(files: FileInfoEntity[], onDone: OnFileDone) {
    const knownPaths = new Set([...this.runningDownloads, ...this.failedDownloads].map(pathOf))
    const unfinishedFiles = files.filter(({ catalogue }) => !knownPaths.has(libraryPathOf(catalogue)))
    if (unfinishedFiles.length) this.failedDownloads = [...this.failedDownloads, ...unfinishedFiles.map((file) => ({ file, onDone }))]
  }

  retry(files = this.cutOffList) {
    const filesToRetry = new Set(files)
    this.queue(this.failedDownloads.filter(({ file }) => filesToRetry.has(file)))
  }

  discard(file: FileInfoEntity) {
    this.failedDownloads = this.failedDownloads.filter((download) => download.file !== file)
  }
}
export const ResourceLibBatchDownLoad = new ResourceLibraryDownloads()
