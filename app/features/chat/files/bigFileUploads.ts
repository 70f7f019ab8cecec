import { observableShallow, reaction } from 'mobx'
import { accountStore } from '../../../core/account/accountStore'
import { StorageManager } from '../../../core/account/StorageManager'
import { signOutWarnings } from '../../../core/account/signOutWarnings'
import { AccountEnd, SendBigFile } from '../../../core/events'
import { chat, type Message } from '../../../platform/chat'
import { files } from '../../../platform/files'
import { notStarted } from '../../../platform/reader'
import { serverClock } from '../../../platform/serverClock'
import { BigFileUpload, type SavedUpload } from './BigFileUpload'

const storeName = 'chat big files'
const readSaved = (): SavedUpload[] => JSON.parse((accountStore.get(storeName) as string | null) ?? '[]')

/**
 * Uploads big files one after the other, even after their chat is closed. After a restart of the app, or a new login of the same
 * user, the uploads continue.
 */
export class UploadQueue {
  @observableShallow accessor list = readSaved().map((saved) => new BigFileUpload(saved))

  constructor() {
    reaction(
      () => this.list.map(({ saved }) => saved),
      (list) => void (list.length ? accountStore.set(storeName, JSON.stringify(list)) : accountStore.remove(storeName)),
    )
    reaction(
      () => StorageManager.isLoggedIn,
      () => queueMicrotask(this.sendNext), // not at once, because `AccountEnd` first empties the list if another user has logged in
      { fireImmediately: true },
    )
    SendBigFile.on(({ filePath, groupID }) => {
      this.list.push(new BigFileUpload({ path: filePath, groupID, chosenAt: serverClock.now, progress: notStarted() }))
      void this.sendNext()
    })
    AccountEnd.on(() => {
      this.list = []
    })
    chat.onMessages({ new: this.removePosted })
  }

  retry = (upload: BigFileUpload) => {
    upload.state = 'waiting'
    void this.sendNext()
  }

  cancel = (upload: BigFileUpload) => {
    upload.cancel()
    this.remove(upload)
  }

  private sendNext = async () => {
    if (!StorageManager.isLoggedIn || this.list.some(({ state }) => state === 'sending')) return
    const upload = this.list.find(({ state }) => state === 'waiting')
    if (!upload) return
    if (await upload.send()) this.remove(upload)
    else void this.sendNext()
  }

  /** Also deletes the phone's copy of the file. */
  private remove(upload: BigFileUpload) {
    this.list = this.list.filter((other) => other !== upload)
    void files.delete(upload.path).catch(() => {})
    void this.sendNext()
  }

  /** Removes an upload once its message arrives in the group, because the back end's response may be lost. */
  private removePosted = (message: Message) => {
    const postedUpload = this.list.find((upload) => upload.isPostedAs(message))
    if (postedUpload) this.remove(postedUpload)
  }
}
export const bigFileUploads = new UploadQueue()

signOutWarnings.push(() => {
  const count = bigFileUploads.list.length
  return count ? `还有${count}个大文件尚未发送，退出后将不再发送。` : ''
})
