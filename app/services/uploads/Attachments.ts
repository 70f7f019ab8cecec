import { observable } from 'mobx'
import { showErrorToast } from '../../core/pages/toast'
import type { Attachment } from './Attachment'
import { stopUpload, type Uploader, uploadRemaining } from './uploadRemaining'

/** The files of a form. They are uploaded while the user fills in the rest. */
export class Attachments {
  private isStopped = false
  /** File pickers whose files have not arrived yet. */
  private readonly pendingPicks = new Set<Promise<unknown>>()

  private readonly defaultList: Attachment[] = observable([])

  constructor(
    private readonly uploader: Uploader,
    /** Returns the caller's current list, which must be observable. A form that is reset has a new list. */
    private readonly listOf?: () => Attachment[],
  ) {}

  get list() {
    return this.listOf?.() ?? this.defaultList
  }

  upload = (files: Attachment[]) => uploadRemaining(files, this.uploader)

  /** Adds files and uploads them. Retries failed uploads, too. */
  add(...files: Attachment[]) {
    this.list.push(...files)
    void this.upload(this.list)
  }

  /** Adds the files that the user picks. `uploadAll` waits for them. */
  async addPicked(pick: Promise<Attachment[]>) {
    this.pendingPicks.add(pick)
    const files = await pick.finally(() => this.pendingPicks.delete(pick))
    if (files.length && !this.isStopped) this.add(...files)
  }

  remove = (file: Attachment) => {
    stopUpload(file)
    const index = this.list.indexOf(file)
    if (index >= 0) this.list.splice(index, 1)
  }

  /** Waits for running uploads, and retries failed ones once. Resolves to whether all files are stored. */
  uploadAll = async (): Promise<boolean> => {
    do {
      await Promise.allSettled(this.pendingPicks)
      await this.upload(this.list)
    } while (this.pendingPicks.size || this.list.some(({ isStored }) => isStored === null)) // files were added meanwhile
    return this.list.every(({ isStored }) => isStored)
  }

  /** Like `uploadAll`, for a form that is being sent. If that fails after the user has left the form, a toast says so. */
  uploadAllToSend = async (): Promise<boolean> => (await this.uploadAll()) || (this.isStopped && showErrorToast('附件未上传完，尚未提交'))

  /** Called when the form closes. */
  stop = () => {
    this.isStopped = true
    this.list.forEach(stopUpload)
  }
}
