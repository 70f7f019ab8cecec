import { observableShallow, reaction } from 'mobx'
import { accountStore } from '../../../core/account/accountStore'
import { loginSignal } from '../../../core/account/loginSignal'
import { AccountEnd, SendBigFile } from '../../../core/events'
import { chat, type Message } from '../../../platform/chat'
import { files } from '../../../platform/files'
import { BigFileUpload } from './BigFileUpload'

const storeName = 'chat big files'
type SavedUpload = BigFileUpload['savedState']

/**
 * Uploads big files one after the other, even after their chat is closed. Uploads that were interrupted, because the app was
 * closed or the login ended, can be retried.
 */
export class UploadQueue {
  @observableShallow accessor list: BigFileUpload[] = []
  private isBusy = false

  constructor() {
    void this.restore()
    SendBigFile.on(({ filePath, groupID }) => {
      this.list.push(new BigFileUpload(filePath, groupID))
      void this.sendWaiting()
    })
    AccountEnd.on(() => {
      this.list = []
    })
    chat.onMessages({ new: this.removePosted })
  }

  retry = (upload: BigFileUpload) => {
    upload.state = 'waiting'
    void this.sendWaiting()
  }

  remove = (upload: BigFileUpload) => {
    this.list = this.list.filter((other) => other !== upload)
  }

  private async restore() {
    const savedUploads: SavedUpload[] = JSON.parse((accountStore.get(storeName) as string | null) ?? '[]')
    const unsent = () => this.list.map(({ savedState }) => savedState)
    reaction(unsent, (list) => void (list.length ? accountStore.set(storeName, JSON.stringify(list)) : accountStore.remove(storeName)))
    for (const { path, groupID, chosenAt } of savedUploads)
      if (await files.exists(path)) this.list.push(new BigFileUpload(path, groupID, 'failed', chosenAt))
  }

  private async sendWaiting() {
    if (this.isBusy) return
    this.isBusy = true
    const login = loginSignal()
    for (let nextUpload = this.findNextWaiting(); nextUpload; nextUpload = this.findNextWaiting()) {
      if (login.aborted) nextUpload.state = 'failed'
      else if (await nextUpload.send()) this.remove(nextUpload)
    }
    this.isBusy = false
  }

  private findNextWaiting = () => this.list.find(({ state }) => state === 'waiting')

  /** Removes an upload once its message arrives in the group, because the back end's response may be lost. */
  private removePosted = ({ isSelf, groupID, fileElem }: Message) => {
    const postedUpload = isSelf && fileElem && this.list.find((upload) => upload.isPostedAs(fileElem.fileName, groupID))
    if (postedUpload) this.remove(postedUpload)
  }
}
export const bigFileUploads = new UploadQueue()
