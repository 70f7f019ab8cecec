import { observableShallow } from 'mobx'
import { presentLogin } from '../../core/account/presentLogin'
import { AccountEnd } from '../../core/events'
import { showTextToast } from '../../core/pages/toast'
import { downloads } from '../../platform/downloads'
import { files as disk } from '../../platform/files'
import type { FileInfoEntity } from '../../records/files'
import { downloadInTurn } from './download'
import { safePath } from './fileNames'
import { isStorageGranted } from './storagePermission'

const folder = '/sdcard/download/QuilloryXiaoShou/资源库'

/** Where a file lies on the phone, by its path inside the library; one from outside stays in the library's folder. */
export const placeInLibrary = (catalogue: string | null) => `${folder}/${safePath(catalogue ?? '')}`

export type OnFileDone = (file: FileInfoEntity) => void

interface Download {
  file: FileInfoEntity
  onDone: OnFileDone
}

const placeOf = ({ file }: Download) => placeInLibrary(file.catalogue)

class ResourceLibraryDownloads {
  @observableShallow private accessor underWay: Download[] = []
  /** What has failed, with what is to happen once it is here. */
  @observableShallow private accessor cutOff: Download[] = []
  readonly downloadManager = downloads

  constructor() {
    AccountEnd.on(() => {
      this.underWay = []
      this.cutOff = []
    })
  }

  /** What is on its way, in the order in which it was asked for. */
  get downloadFileList(): FileInfoEntity[] {
    return this.underWay.map(({ file }) => file)
  }

  /** What was cut off, and can be tried again. */
  get cutOffList(): FileInfoEntity[] {
    return this.cutOff.map(({ file }) => file)
  }

  /**
   * Answers whether it may go on, when the files are queued; `onDone` runs for each that has arrived. What is on the phone
   * already is left out.
   */
  async batchDownLoad(files: FileInfoEntity[], onDone: OnFileDone): Promise<boolean> {
    const login = presentLogin()
    if (!(await isStorageGranted())) {
      showTextToast('请打开存储权限')
      return false
    }
    const added: Download[] = []
    const taken = new Set(this.underWay.map(placeOf))
    for (const file of files) {
      const { storageUrl, catalogue, isDownload } = file
      const place = placeInLibrary(catalogue)
      if (!storageUrl?.includes('http') || !safePath(catalogue ?? '') || taken.has(place)) continue
      if (isDownload && (await disk.exists(place))) continue
      taken.add(place)
      file.resourceName = place
      added.push({ file, onDone })
    }
    if (login.aborted) return false
    this.queue(added)
    return true
  }

  private queue(added: Download[]) {
    const places = new Set(added.map(placeOf))
    this.cutOff = this.cutOff.filter((download) => !places.has(placeOf(download)))
    this.underWay = [...this.underWay, ...added]
    for (const download of added) void this.fetch(download)
  }

  private async fetch(download: Download) {
    const isHere = await downloadInTurn(download.file.storageUrl!, placeOf(download))
    if (!this.underWay.includes(download)) return // it was asked for by an account that has ended
    this.underWay = this.underWay.filter((other) => other !== download)
    if (isHere) download.onDone(download.file)
    else this.cutOff = [...this.cutOff, download]
  }

  /** Puts downloads of an earlier run where they can be tried again. */
  bringBack(files: FileInfoEntity[], onDone: OnFileDone) {
    const known = new Set([...this.underWay, ...this.cutOff].map(placeOf))
    const lost = files.filter(({ catalogue }) => !known.has(placeInLibrary(catalogue)))
    if (lost.length) this.cutOff = [...this.cutOff, ...lost.map((file) => ({ file, onDone }))]
  }

  tryAgain(files = this.cutOffList) {
    const wanted = new Set(files)
    this.queue(this.cutOff.filter(({ file }) => wanted.has(file)))
  }

  giveUp(file: FileInfoEntity) {
    this.cutOff = this.cutOff.filter((download) => download.file !== file)
  }
}
export const ResourceLibBatchDownLoad = new ResourceLibraryDownloads()
