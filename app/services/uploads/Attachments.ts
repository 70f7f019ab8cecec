import { refuse } from '../../core/pages/toast'
import { stopUpload, type UploadedFile } from './uploadMissing'

/** Files that go along with a form. They are sent while the user fills in the rest. */
export class Attachments<File extends UploadedFile> {
  private isStopped = false

  constructor(
    /** An observable one, kept by the caller. */
    readonly list: File[],
    readonly upload: (files: File[]) => Promise<void>,
  ) {}

  /** Tries again what has failed before, too. */
  add(...files: File[]) {
    this.list.push(...files)
    void this.upload(this.list)
  }

  remove = (file: File) => {
    stopUpload(file)
    this.list.splice(this.list.indexOf(file), 1)
  }

  /** Waits for what is on its way, tries once more what has failed, and answers whether every file is there. */
  uploadAll = async (): Promise<boolean> => {
    do await this.upload(this.list)
    while (this.list.some(({ isUploaded }) => isUploaded === null)) // picked in the meantime
    return this.list.every(({ isUploaded }) => isUploaded)
  }

  /** The same before the form is sent: whoever leaves it meanwhile is told that it was not. */
  uploadAllToSend = async (): Promise<boolean> => (await this.uploadAll()) || (this.isStopped && refuse('附件未上传完，尚未提交'))

  /** When the form closes. */
  stop = () => {
    this.isStopped = true
    this.list.forEach(stopUpload)
  }
}
