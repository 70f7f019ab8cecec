import { stopUpload, type UploadedFile } from './uploadMissing'

/** Files that go along with a form. They are sent while the user fills in the rest. */
export class Attachments<File extends UploadedFile> {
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

  /** When the form closes. */
  stop = () => this.list.forEach(stopUpload)
}
