import { loginSignal } from '../../../../core/account/loginSignal'
import type { BaseController } from '../../../../core/BaseController'
import { Draft } from '../../../../core/Draft'
import { AppEvent } from '../../../../core/events'
import { calculateSize } from '../../../../core/helpers/ToolsUtil'
import { showLoadingDuring } from '../../../../core/pages/showLoadingDuring'
import { pickers } from '../../../../platform/pickers'
import { evidenceTypes } from '../../../../records/evidence'
import { extensionOf } from '../../../../services/files/fileNames'
import { Attachment } from '../../../../services/uploads/Attachment'
import { Attachments } from '../../../../services/uploads/Attachments'
import { createAttachmentUploader } from '../../../../services/uploads/createAttachmentUploader'
import { ImagePickerManager } from '../../../../ui/media/ImagePickerManager'
import { askPermission } from '../../../../ui/permissions/askPermission'
import { showUnfinishedUploads } from './showUnfinishedUploads'

const extensions = ['pdf', 'doc', 'txt', 'docx', 'mp3', 'mp4', 'xls']

/** Files were saved. The page where the user has picked them may have been closed and reopened meanwhile. */
const FilesSaved = new AppEvent<Attachment[]>()

/** The latest request that saves files. Before its response, the user can leave the form, return and pick more files. */
let latestSave: { paths: string[]; ended: Promise<unknown> } | null = null

/** Photos and files to save as evidence. They are kept until they are saved or removed, even if the dialog or the app closes. */
export class EvidenceUploads {
  private readonly draft: Draft<{ photos: Attachment[]; files: Attachment[] }>
  readonly photos = new Attachments(createAttachmentUploader(), () => this.draft.form.photos)
  readonly files = new Attachments(createAttachmentUploader(), () => this.draft.form.files)

  constructor(private readonly controller: BaseController<string>) {
    this.draft = new Draft(controller, `evidence of group ${controller.args}`, { photos: [], files: [] })
    controller.addCleanup(FilesSaved.on(this.remove))
    controller.addCleanup(this.stop)
  }

  get all() {
    return [...this.photos.list, ...this.files.list]
  }

  selectPhoto = async () => {
    const picked = await ImagePickerManager.selectEvidenceMultiImage()
    if (picked.length > 0) this.photos.add(...picked)
  }

  selectFile = async () => {
    if (!(await askPermission('storage', { explains: false }))) return
    const picked = await pickers.documents({ extensions, multiple: true })
    if (picked.length === 0) return
    this.files.add(
      ...picked.map(({ path, name, size }) => {
        const evidenceType = extensionOf(name) === 'mp4' ? evidenceTypes.video : evidenceTypes.file
        return new Attachment({ path, name, size: calculateSize(size), type: evidenceType })
      }),
    )
  }

  /**
   * Waits for a pending save if the user has picked more files since. Otherwise the next request would save the earlier files
   * again. Without new files, there is no need to wait, because the back end executes an identical request only once.
   */
  async waitForPendingSave() {
    const isBeingSaved = ({ path }: Attachment) => latestSave?.paths.includes(path)
    const hasNewFile = this.all.some((file) => file.isStored !== false && !isBeingSaved(file))
    if (hasNewFile && this.all.some(isBeingSaved)) await showLoadingDuring(latestSave!.ended)
  }

  /**
   * Resolves to whether the picked files can be saved now. If some are not uploaded yet, the user decides whether to wait for
   * them, leave them out, or save nothing.
   */
  prepareForSaving = async (): Promise<boolean> => {
    const unfinishedFiles = this.all.filter(({ isStored }) => !isStored)
    if (unfinishedFiles.length === 0) return true
    const choice = await showUnfinishedUploads(unfinishedFiles)
    if (choice !== 'wait') return choice === 'leaveOut'
    return (await showLoadingDuring(this.uploadAll(), '附件上传中')).every(Boolean)
  }

  /** Uploads all files that are not uploaded yet. Closing the page or the app may have interrupted their upload. */
  uploadAll = () => Promise.all([this.photos.uploadAll(), this.files.uploadAll()])

  /** Removes the files from the form if `saving` succeeds. Resolves to whether it did. */
  removeAfter(saving: Promise<boolean>, files: Attachment[]): Promise<boolean> {
    const ended = saving.then((isSaved) => {
      if (!isSaved) return false
      if (this.controller.isClosed) this.draft.reload() // otherwise files that were picked on a later visit would be lost
      this.remove(files)
      FilesSaved.fire(files)
      return true
    })
    latestSave = { paths: files.map(({ path }) => path), ended }
    loginSignal().addEventListener('abort', () => {
      latestSave = null
    })
    return ended
  }

  remove = (files: Attachment[]) => {
    const paths = files.map(({ path }) => path)
    for (const { list, remove } of [this.photos, this.files]) for (const file of [...list]) if (paths.includes(file.path)) remove(file)
    this.draft.save()
  }

  private stop = () => {
    this.photos.stop()
    this.files.stop()
  }
}
