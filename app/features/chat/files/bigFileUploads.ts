import { observableShallow } from 'mobx'
import { AccountEnd, SendBigFile } from '../../../core/events'
import { chat, type Message } from '../../../platform/chat'
import { BigFileUpload } from './BigFileUpload'

/** They go on, one after the other, whichever chats are open. */
class UploadQueue {
  @observableShallow accessor list: BigFileUpload[] = []
  private isBusy = false

  constructor() {
    SendBigFile.on(({ filePath, groupID }) => {
      this.list.push(new BigFileUpload(filePath, groupID))
      void this.sendWaiting()
    })
    AccountEnd.on(() => {
      this.list = []
    })
    chat.onMessages({ new: this.take })
  }

  retry = (upload: BigFileUpload) => {
    upload.state = 'waiting'
    void this.sendWaiting()
  }

  remove = (upload: BigFileUpload) => {
    this.list = this.list.filter((other) => other !== upload)
  }

  private async sendWaiting() {
    if (this.isBusy) return
    this.isBusy = true
    for (let next = this.nextWaiting(); next; next = this.nextWaiting()) {
      if (await next.send()) this.remove(next)
    }
    this.isBusy = false
  }

  private nextWaiting = () => this.list.find(({ state }) => state === 'waiting')

  /** It is there, also when the back end's answer is lost on the way. */
  private take = ({ isSelf, groupID, fileElem }: Message) => {
    const posted = isSelf && fileElem && this.list.find((upload) => upload.isPostedAs(fileElem.fileName, groupID))
    if (posted) this.remove(posted)
  }
}
export const bigFileUploads = new UploadQueue()
