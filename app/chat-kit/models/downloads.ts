import { observableShallow } from 'mobx'
import { showTextToast } from '../../core/pages/toast'
import { chat, type DownloadProgress, ElemType, ImageType } from '../../platform/chat'
import { files } from '../../platform/files'
import { account } from '../core/account'
import { succeeded } from '../core/responses'

/** Identifies one of the files of a message. */
export type MessageFile = Pick<DownloadProgress, 'msgID' | 'elemType' | 'imageType' | 'isSnapshot'>

const isReportOf = (report: DownloadProgress, { msgID, elemType, imageType, isSnapshot }: MessageFile) =>
  report.msgID === msgID && report.elemType === elemType && report.imageType === imageType && report.isSnapshot === isSnapshot

/** Downloads a file. Resolves to its path, or to '' on failure. */
export async function fetchFile(file: MessageFile): Promise<string> {
  const { promise, resolve } = Promise.withResolvers<string>()
  const stopListening = chat.onMessages({
    downloadProgress: (report) => isReportOf(report, file) && (report.isFinished || report.isError) && resolve(report.path),
  })
  const { msgID, elemType, imageType, isSnapshot } = file
  if (!succeeded(await chat.downloadMessage(msgID, elemType, imageType, isSnapshot))) resolve('')
  return promise.finally(stopListening)
}

/** Resolves to the first path at which a file exists, or to ''. */
export async function firstExisting(...paths: (string | false | undefined)[]): Promise<string> {
  for (const path of paths) if (path && (await files.exists(path))) return path
  return ''
}

/** Downloads the files that the user taps, one at a time. */
class FileDownloads {
  /** Ids of the messages whose files are to be downloaded. The first one is being downloaded. */
  @observableShallow accessor waitingList: string[] = []
  /** Download progress in percent, by message id. 100 means that the file is on the phone. */
  @observableShallow accessor progress = new Map<string, number>()
  private readonly locations = new Map<string, string>()

  constructor() {
    account.onChange(() => {
      this.waitingList = []
      this.progress.clear()
      this.locations.clear()
    })
    chat.onMessages({ downloadProgress: this.updateProgress })
  }

  getMessageProgress = (msgID: string) => this.progress.get(msgID) ?? 0
  getFileMessageLocation = (msgID: string) => this.locations.get(msgID) ?? ''
  isWaiting = (msgID: string) => this.waitingList.includes(msgID)

  addWaitingList = (msgID: string) => {
    if (!msgID || this.isWaiting(msgID)) return
    this.progress.delete(msgID)
    this.waitingList.push(msgID)
    if (this.waitingList.length === 1) void this.downloadFiles()
  }

  private async downloadFiles() {
    const { waitingList } = this
    while (waitingList[0]) {
      const [msgID] = waitingList
      const path = await fetchFile({ msgID, elemType: ElemType.file, imageType: ImageType.original, isSnapshot: false })
      if (waitingList !== this.waitingList) return // the account has changed
      if (path) {
        this.locations.set(msgID, path)
        this.progress.set(msgID, 100)
      } else {
        this.progress.delete(msgID)
        showTextToast('文件下载失败')
      }
      waitingList.shift()
    }
  }

  private updateProgress = ({ msgID, elemType, currentSize, totalSize }: DownloadProgress) => {
    if (elemType !== ElemType.file || totalSize <= 0 || !this.isWaiting(msgID)) return
    const percent = Math.min(99, Math.floor((100 * currentSize) / totalSize))
    if (percent > this.getMessageProgress(msgID)) this.progress.set(msgID, percent)
  }
}
export const fileDownloads = new FileDownloads()
