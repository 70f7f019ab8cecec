import type { BaseController } from '../../../core/BaseController'
import { refuse } from '../../../core/pages/toast'
import type { Picked } from '../../../platform/pickers'
import { Attachments } from '../../../services/uploads/Attachments'
import { fileTypes, SentFile } from '../../../services/uploads/SentFile'
import { storeForStudio } from '../../../services/uploads/storeForStudio'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'

/** The kinds of files in the studio's storage, each with its number on the back end and its file type. */
const studioFiles = {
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
    kind: keyof typeof studioFiles,
    /** Returns the files that are stored with a form's draft, so that the file is still there when the form is reopened. */
    kept?: () => SentFile[],
    /** The recommended maximum size. */
    private readonly maxMegabytes = Number.POSITIVE_INFINITY,
  ) {
    const [resourceType, type] = studioFiles[kind]
    this.type = type
    this.uploads = new Attachments(storeForStudio(resourceType), kept)
    void this.uploads.uploadAll()
    controller.untilClosed(() => this.uploads.stop())
  }

  get file(): SentFile | undefined {
    return this.uploads.list[0]
  }

  /** Asks for confirmation if the file is larger than recommended. */
  async takePicked(picked: Picked) {
    const { controller, maxMegabytes } = this
    const isLarge = picked.size >= maxMegabytes * 1024 ** 2
    if (isLarge && !(await showSelectDialogNew(`文件须小于${maxMegabytes}MB，否则可能无法克隆。是否仍要使用？`))) return
    if (!controller.isClosed) this.take(picked)
  }

  take({ path, name }: { path: string; name: string }) {
    this.forget()
    this.uploads.add(new SentFile({ path, name, type: this.type }))
  }

  forget() {
    for (const file of [...this.uploads.list]) this.uploads.remove(file)
  }

  /** Waits for the upload, and retries a failed one. Resolves to the address of the file, or to null on failure. */
  address = async (): Promise<string | null> => ((await this.uploads.uploadAll()) && this.file?.url) || null

  /** Like `address`, but for sending a form. Shows `missing` without a file. If the user leaves, shows that nothing was sent. */
  async addressToSend(missing: string): Promise<string | null> {
    const isThere = await this.controller.waitFor(this.uploads.uploadAllToSend(), '上传中')
    const address = (isThere && this.file?.url) || null
    if (!address && !this.controller.isClosed) refuse(missing)
    return address
  }
}
