import { observable, observableRef, untracked } from 'mobx'
import { loginSignal } from '../../../core/account/loginSignal'
import { StorageManager } from '../../../core/account/StorageManager'
import { showErrorToast, showTextToast } from '../../../core/pages/toast'
import { QLYNetwork } from '../../../core/requests/QLYNetwork'
import { ChatCode, chat, groupConversationID, type Message } from '../../../platform/chat'
import { files } from '../../../platform/files'
import { notStarted, type UploadState } from '../../../platform/reader'
import { wait } from '../../../platform/wait'
import { OssBigFileSignEntity } from '../../../records/files'
import { any } from '../../../records/mapping'
import { AndroidX5WebView, type UploadOutcome } from '../../../services/AndroidX5WebView'

const chatFileType = '14'
/** Shorter interruptions of the connection are not shown. */
const minShownBreakMs = 1000

/** What is stored of an upload. Older builds store and read only the first three fields. */
export interface SavedUpload {
  path: string
  groupID: string
  /** When the user chose the file, in milliseconds. */
  chosenAt: number
  hasFailed?: boolean
  sign?: OssBigFileSignEntity | null
  progress?: UploadState
}

/** The upload of a big file to a group. It continues after breaks of the connection and restarts of the app. */
export class BigFileUpload {
  readonly path: string
  readonly groupID: string
  readonly fileName: string
  private readonly chosenAt: number
  @observable accessor state: 'waiting' | 'sending' | 'failed'
  @observable accessor isOffline = false
  /** The credentials for the storage, with the key of the file there. */
  @observableRef private accessor sign: OssBigFileSignEntity | null
  private needsNewSign = false
  readonly progress: UploadState
  private size = 0
  private readonly cancellation = new AbortController()

  /**
   * If `progress` is missing, the upload was stored by an older build, which may already have posted the file to the group. So
   * `isStored` is set to true, which makes `tryToSend` look for the file there first.
   */
  constructor({ path, groupID, chosenAt, hasFailed, sign = null, progress = { ...notStarted(), isStored: true } }: SavedUpload) {
    this.path = path
    this.groupID = groupID
    this.fileName = path.slice(path.lastIndexOf('/') + 1)
    this.chosenAt = chosenAt
    this.state = hasFailed ? 'failed' : 'waiting'
    this.sign = sign
    this.progress = observable(progress)
  }

  get saved(): SavedUpload {
    const { path, groupID, chosenAt, state, sign } = this
    const { uploadId, sentSlices, isStored } = this.progress
    const percent = untracked(() => this.progress.percent) // untracked, so that the upload is stored only once per slice
    return { path, groupID, chosenAt, hasFailed: state === 'failed', sign, progress: { uploadId, sentSlices, isStored, percent } }
  }

  cancel = () => this.cancellation.abort()

  /** Resolves to whether the file is in the group. If the login ends first, the upload can continue after the next login. */
  async send(): Promise<boolean> {
    this.state = 'sending'
    const signal = AbortSignal.any([loginSignal(), this.cancellation.signal])
    this.size = await files.size(this.path).catch(() => 0)
    const outcome = await this.repeatAttempts(signal)
    this.state = outcome === 'failed' ? 'failed' : 'waiting'
    return outcome === 'posted'
  }

  private async repeatAttempts(signal: AbortSignal): Promise<UploadOutcome> {
    let failures = 0 // number of failed attempts since the last slice was sent
    let maxFailures = 5
    while (true) {
      await this.waitUntilOnline(signal)
      const { uploadId, sentSlices } = this.progress
      const outcome = signal.aborted ? 'interrupted' : await this.tryToSend(signal)
      if (signal.aborted || outcome === 'posted' || outcome === 'failed') return outcome
      this.needsNewSign ||= outcome === 'denied'
      const hasBegunAnew = uploadId && this.progress.uploadId !== uploadId
      if (hasBegunAnew) maxFailures-- // sending the whole file again and again would use up the user's mobile data
      failures = this.progress.sentSlices > sentSlices ? 1 : failures + 1
      if (failures >= maxFailures) break
      await wait(500 * 2 ** failures)
    }
    showTextToast('发送失败')
    return 'failed'
  }

  private async waitUntilOnline(signal: AbortSignal) {
    const timer = setTimeout(() => {
      this.isOffline = true
    }, minShownBreakMs)
    while (!signal.aborted && !(await this.isOnline(signal))) await wait(2000)
    clearTimeout(timer)
    this.isOffline = false
  }

  /**
   * Once the file is stored, `isInGroup` searches the user's chats. So the user's own account must be logged in to the chat service,
   * not a shared one.
   */
  private async isOnline(signal: AbortSignal): Promise<boolean> {
    if (!this.progress.isStored) return !(await QLYNetwork.request(any, '/publicApi/home/temp', { signal })).isLost
    const isChatReachable = (await chat.getServerTime()).code === ChatCode.success
    return isChatReachable && (await chat.getLoginUser()).data === StorageManager.userLoginEntity?.imUserId
  }

  private async tryToSend(signal: AbortSignal): Promise<UploadOutcome> {
    // An earlier attempt may have posted the file, although the response was lost.
    const isPosted = this.progress.isStored ? await this.isInGroup() : false
    if (signal.aborted || isPosted === undefined) return 'interrupted'
    if (isPosted) {
      showTextToast('大文件发送成功，请到群内查看')
      return 'posted'
    }
    if (!this.sign || this.needsNewSign) {
      const failure = await this.requestSign(signal)
      if (failure) return failure
    }
    return AndroidX5WebView.uploadBigFileToOss(this.path, this.sign!, { state: this.progress, signal })
  }

  /** Resolves to null on success. */
  private async requestSign(signal: AbortSignal): Promise<'interrupted' | 'failed' | null> {
    const options = { method: 'post', params: { attachmentName: this.fileName, attachmentType: chatFileType }, signal } as const
    const { result, msg, isLost } = await QLYNetwork.request(OssBigFileSignEntity, '/appapi/upload/stsToken', options)
    if (signal.aborted || isLost) return 'interrupted'
    if (!result) {
      showErrorToast(msg || '发送失败')
      return 'failed'
    }
    if (!this.sign) showTextToast('大文件正在上传发送中，请勿关掉QuilloryAPP')
    const isOtherKey = result.dir !== this.sign?.dir
    if (isOtherKey) Object.assign(this.progress, notStarted())
    this.sign = { ...result, groupId: this.groupID, fileName: this.fileName }
    this.needsNewSign = false
    return null
  }

  /** Whether the message is the result of this upload. */
  isPostedAs = ({ isSelf, groupID, timestamp, fileElem }: Message): boolean =>
    this.progress.isStored &&
    isSelf &&
    groupID === this.groupID &&
    fileElem?.fileName === this.fileName &&
    fileElem.fileSize === this.size &&
    timestamp >= Math.floor(this.chosenAt / 1000)

  /** Resolves to undefined if the search fails. */
  private async isInGroup(): Promise<boolean | undefined> {
    const search = { conversationID: groupConversationID(this.groupID), keywords: [this.fileName], pageIndex: 0, pageSize: 100 }
    const { data } = await chat.searchLocalMessages(search)
    return data?.messages.some(this.isPostedAs)
  }
}
