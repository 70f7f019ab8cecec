import { observable } from 'mobx'
import { refuse } from '../../core/pages/toast'
import type { SentFile } from './SentFile'
import { type Store, stopUpload, uploadMissing } from './uploadMissing'

/** Files that go along with a form. They are sent while the user fills in the rest. */
export class Attachments {
  private isStopped = false
  /** Files that the phone is still handing over. */
  private readonly picking = new Set<Promise<unknown>>()

  private readonly own: SentFile[] = observable([])

  constructor(
    private readonly store: Store,
    /** The caller's own list, an observable one, as it is now: a form that begins anew has another. */
    private readonly listOf?: () => SentFile[],
  ) {}

  get list() {
    return this.listOf?.() ?? this.own
  }

  upload = (files: SentFile[]) => uploadMissing(files, this.store)

  /** Tries again what has failed before, too. */
  add(...files: SentFile[]) {
    this.list.push(...files)
    void this.upload(this.list)
  }

  /** Adds what the user picks, which a form that is sent meanwhile waits for. */
  async addPicked(pick: Promise<SentFile[]>) {
    this.picking.add(pick)
    const files = await pick.finally(() => this.picking.delete(pick))
    if (files.length && !this.isStopped) this.add(...files)
  }

  remove = (file: SentFile) => {
    stopUpload(file)
    const place = this.list.indexOf(file)
    if (place >= 0) this.list.splice(place, 1)
  }

  /** Waits for what is on its way, tries once more what has failed, and answers whether every file is there. */
  uploadAll = async (): Promise<boolean> => {
    do {
      await Promise.allSettled(this.picking)
      await this.upload(this.list)
    } while (this.picking.size || this.list.some(({ isStored }) => isStored === null)) // picked in the meantime
    return this.list.every(({ isStored }) => isStored)
  }

  /** The same before the form is sent: whoever leaves it meanwhile is told that it was not. */
  uploadAllToSend = async (): Promise<boolean> => (await this.uploadAll()) || (this.isStopped && refuse('附件未上传完，尚未提交'))

  /** When the form closes. */
  stop = () => {
    this.isStopped = true
    this.list.forEach(stopUpload)
  }
}
