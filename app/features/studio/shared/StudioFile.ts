import type { BaseController } from '../../../core/BaseController'
import { showErrorToast } from '../../../core/pages/toast'
import type { Picked } from '../../../platform/pickers'
import { Attachment, fileTypes } from '../../../services/uploads/Attachment'
import { Attachments } from '../../../services/uploads/Attachments'
import { createStudioUploader } from '../../../services/uploads/createStudioUploader'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'

/** The kinds of files in the studio's storage, each with its number on the back end and its file type. */
const fileKinds = {
  consent: [4, fileTypes.video],
  avatar: [60, fileTypes.image],
  figure: [120, fileTypes.video],
  sound: [121, fileTypes.voice],
} as const

/** A single file of the user, which is uploaded as soon as it is picked. Another file replaces it. */
export class StudioFile {
  private readonly uploads: Attachments
  private readonly type: number

  constructor(
    private readonly controller: BaseController<any>,
    kind: keyof typeof fileKinds,
    /** Returns the files that are stored with a form's draft, so that the file is still there when the form is reopened. */
    getStoredFiles?: () => Attachment[],
    /** The recommended maximum size. */
    private readonly maxMegabytes = Number.POSITIVE_INFINITY,
  ) {
    const [resourceType, type] = fileKinds[kind]
    this.type = type
    this.uploads = new Attachments(createStudioUploader(resourceType), getStoredFiles)
    void this.uploads.uploadAll()
    controller.addCleanup(() => this.uploads.stop())
  }

  get file(): Attachment | undefined {
    return this.uploads.list[0]
  }

  /** Asks for confirmation if the file is larger than recommended. */
  async setPickedFile(picked: Picked) {
    const { controller, maxMegabytes } = this
    const isLarge = picked.size >= maxMegabytes * 1024 ** 2
    if (isLarge && !(await showSelectDialogNew(`文件须小于${maxMegabytes}MB，否则可能无法克隆。是否仍要使用？`))) return
    if (!controller.isClosed) this.setFile(picked)
  }

  setFile({ path, name }: { path: string; name: string }) {
    this.removeFile()
    this.uploads.add(new Attachment({ path, name, type: this.type }))
  }

  removeFile() {
    for (const file of [...this.uploads.list]) this.uploads.remove(file)
  }

  /** Waits for the upload, and retries a failed one. Resolves to the address of the file, or to null on failure. */
  address = async (): Promise<string | null> => ((await this.uploads.uploadAll()) && this.file?.url) || null

  /** Like `address`, but for sending a form. Shows `missing` unless a file is uploaded. If the user leaves, shows that nothing was sent. */
  async addressToSend(missing: string): Promise<string | null> {
    const isUploaded = await this.controller.showLoadingDuring(this.uploads.uploadAllToSend(), '上传中')
    const address = (isUploaded && this.file?.url) || null
    if (!address && !this.controller.isClosed) showErrorToast(missing)
    return address
  }
}
