import { observableShallow } from 'mobx'
import { loginSignal } from '../../core/account/loginSignal'
import { AccountEnd } from '../../core/events'
import { showTextToast } from '../../core/pages/toast'
import { downloads } from '../../platform/downloads'
import { files as disk } from '../../platform/files'
import type { FileInfoEntity } from '../../records/files'
import { downloadInTurn } from './download'
import { safePath } from './fileNames'
import { requestStoragePermission } from './storagePermission'

const folder = '/sdcard/download/QuilloryXiaoShou/资源库'

/** The path on the phone of a file in the library. It can't leave the library's folder. */
export const libraryPathOf = (catalogue: string | null) => `${folder}/${safePath(catalogue ?? '')}`

type OnFileDone = (file: FileInfoEntity) => void

interface Download {
  file: FileInfoEntity
  onDone: OnFileDone
}

const pathOf = ({ file }: Download) => libraryPathOf(file.catalogue)

class ResourceLibraryDownloads {
  @observableShallow private accessor running: Download[] = []
  /** Failed downloads, with their callbacks for a retry. */
  @observableShallow private accessor failed: Download[] = []
  readonly downloadManager = downloads

  constructor() {
    AccountEnd.on(() => {
      this.running = []
      this.failed = []
    })
  }

  /** Files that are queued or being downloaded, in the order of the requests. */
  get downloadFileList(): FileInfoEntity[] {
    return this.running.map(({ file }) => file)
  }

  /** Files whose download failed and can be retried. */
  get cutOffList(): FileInfoEntity[] {
    return this.failed.map(({ file }) => file)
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
    const added: Download[] = []
    const taken = new Set(this.running.map(pathOf))
    for (const file of files) {
      const { storageUrl, catalogue, isDownload } = file
      const path = libraryPathOf(catalogue)
      if (!storageUrl?.includes('http') || !safePath(catalogue ?? '') || taken.has(path)) continue
      if (isDownload && (await disk.exists(path))) continue
      taken.add(path)
      file.resourceName = path
      added.push({ file, onDone })
    }
    if (login.aborted) return false
    this.queue(added)
    return true
  }

  private queue(added: Download[]) {
    const paths = new Set(added.map(pathOf))
    this.failed = this.failed.filter((download) => !paths.has(pathOf(download)))
    this.running = [...this.running, ...added]
    for (const download of added) void this.fetch(download)
  }

  private async fetch(download: Download) {
    const isHere = await downloadInTurn(download.file.storageUrl!, pathOf(download))
    if (!this.running.includes(download)) return // the user has signed out, or another one has logged in
    this.running = this.running.filter((other) => other !== download)
    if (isHere) download.onDone(download.file)
    else this.failed = [...this.failed, download]
  }

  /** Adds unfinished downloads of an earlier run, so that they can be retried. */
  bringBack(files: FileInfoEntity[], onDone: OnFileDone) {
    const known = new Set([...this.running, ...this.failed].map(pathOf))
    const lost = files.filter(({ catalogue }) => !known.has(libraryPathOf(catalogue)))
    if (lost.length) this.failed = [...this.failed, ...lost.map((file) => ({ file, onDone }))]
  }

  tryAgain(files = this.cutOffList) {
    const wanted = new Set(files)
    this.queue(this.failed.filter(({ file }) => wanted.has(file)))
  }

  giveUp(file: FileInfoEntity) {
    this.failed = this.failed.filter((download) => download.file !== file)
  }
}
export const ResourceLibBatchDownLoad = new ResourceLibraryDownloads()
