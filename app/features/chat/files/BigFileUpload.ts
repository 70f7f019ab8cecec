import { observable } from 'mobx'
import { loginSignal } from '../../../core/account/loginSignal'
import { showErrorToast, showTextToast } from '../../../core/pages/toast'
import { QLYNetwork } from '../../../core/requests/QLYNetwork'
import { chat, type Message } from '../../../platform/chat'
import { files } from '../../../platform/files'
import { serverClock } from '../../../platform/serverClock'
import { OssBigFileSignEntity } from '../../../records/files'
import { AndroidX5WebView } from '../../../services/AndroidX5WebView'

const chatFileType = '14'

/** The upload of a big file to a group. */
export class BigFileUpload {
  @observable accessor state: 'waiting' | 'sending' | 'failed'
  @observable accessor percent = 0
  readonly fileName: string
  /** Set once the file is uploaded. Then it only has to be posted to the group. */
  private uploadedFile: OssBigFileSignEntity | null = null
  /** Whether there was an earlier attempt. It may have succeeded although its response was lost. */
  private hasBeenTried: boolean

  constructor(
    readonly path: string,
    readonly groupID: string,
    state: 'waiting' | 'failed' = 'waiting',
    private readonly chosenAt = serverClock.now,
  ) {
    this.state = state
    this.hasBeenTried = state === 'failed'
    this.fileName = path.slice(path.lastIndexOf('/') + 1)
  }

  /** Whether a new file in a group can be this upload. */
  isPostedAs(fileName: string, groupID: string | null) {
    return this.percent === 100 && this.fileName === fileName && this.groupID === groupID
  }

  /** Stored, so that the upload can be retried after a restart. */
  get savedState() {
    const { path, groupID, chosenAt } = this
    return { path, groupID, chosenAt }
  }

  /** Resolves to whether the file is in the group. */
  async send(): Promise<boolean> {
    this.state = 'sending'
    const hasArrived = this.hasBeenTried && (await this.isInGroup())
    this.hasBeenTried = true
    const isSent =
      hasArrived || (await (this.uploadedFile ? AndroidX5WebView.postBigFile(this.uploadedFile, this.isInGroup) : this.upload()))
    if (!isSent) this.state = 'failed'
    return isSent
  }

  private isInGroup = async (): Promise<boolean> => {
    const { groupID, fileName, path, chosenAt } = this
    const size = await files.size(path).catch(() => null) // the file may have been deleted
    const { data } = await chat.getHistoryMessageList({ groupID, count: 100, direction: 'older', source: 'cloud' })
    const isSameFile = ({ isSelf, timestamp, fileElem }: Message) =>
      isSelf && fileElem?.fileName === fileName && fileElem.fileSize === size && timestamp >= Math.floor(chosenAt / 1000)
    return data?.messageList.some(isSameFile) ?? false
  }

  private async upload(): Promise<boolean> {
    this.percent = 0
    const params = { attachmentName: this.fileName, attachmentType: chatFileType }
    const login = loginSignal()
    const { result, msg } = await QLYNetwork.request(OssBigFileSignEntity, '/appapi/upload/stsToken', { method: 'post', params })
    if (login.aborted) return false
    if (!result) return showErrorToast(msg || '发送失败')
    const sign = { ...result, groupId: this.groupID, fileName: this.fileName }
    showTextToast('大文件正在上传发送中，请勿关掉QuilloryAPP')
    const onProgress = (percent: number) => {
      this.percent = percent
    }
    const outcome = await AndroidX5WebView.uploadBigFileToOss(this.path, sign, { onProgress, isPosted: this.isInGroup })
    if (outcome === 'stored') this.uploadedFile = sign
    return outcome === 'posted'
  }
}
