import type { BaseController } from '../../../core/BaseController'
import { refuse } from '../../../core/pages/toast'
import type { Picked } from '../../../platform/pickers'
import { Attachments } from '../../../services/uploads/Attachments'
import { fileTypes, SentFile } from '../../../services/uploads/SentFile'
import { storeForStudio } from '../../../services/uploads/storeForStudio'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'

/** What the studio's storage keeps: the number by which it knows each, and what kind of file that is. */
const studioFiles = {
  consent: [4, fileTypes.video],
  avatar: [60, fileTypes.image],
  figure: [120, fileTypes.video],
  sound: [121, fileTypes.voice],
} as const

/** One file of the user's, uploaded as soon as it is there. The next one takes its place, and its address with it. */
export class StudioFile {
  private readonly uploads: Attachments
  private readonly type: number

  constructor(
    private readonly controller: BaseController<any>,
    kind: keyof typeof studioFiles,
    /** Its place in a form, with which it is still there when the user comes back. */
    kept?: () => SentFile[],
    /** What the page asks for. */
    private readonly mostMegabytes = Number.POSITIVE_INFINITY,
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

  /** A larger file than the page asks for is sent only where the user insists. */
  async takePicked(picked: Picked) {
    const { controller, mostMegabytes } = this
    const isLarge = picked.size >= mostMegabytes * 1024 ** 2
    if (isLarge && !(await showSelectDialogNew(`文件须小于${mostMegabytes}MB，否则可能无法克隆。是否仍要使用？`))) return
    if (!controller.isClosed) this.take(picked)
  }

  take({ path, name }: { path: string; name: string }) {
    this.forget()
    this.uploads.add(new SentFile({ path, name, type: this.type }))
  }

  forget() {
    for (const file of [...this.uploads.list]) this.uploads.remove(file)
  }

  /** Where it is stored, once it has arrived there; what has failed is tried once more. */
  address = async (): Promise<string | null> => ((await this.uploads.uploadAll()) && this.file?.url) || null

  /** The same for what is being sent. Who has no file is asked for it; who leaves meanwhile hears that nothing was sent. */
  async addressToSend(missing: string): Promise<string | null> {
    const isThere = await this.controller.waitFor(this.uploads.uploadAllToSend(), '上传中')
    const address = (isThere && this.file?.url) || null
    if (!address && !this.controller.isClosed) refuse(missing)
    return address
  }
}
