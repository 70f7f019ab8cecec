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

/** Photos and files to save as evidence. They are kept until they are saved or removed, even if the dialog closes. */
export class EvidenceUploads {
  readonly photos = new Attachments(createAttachmentUploader())
  readonly files = new Attachments(createAttachmentUploader())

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
        return new Attachment({ path, name: name, size: calculateSize(size), type: evidenceType })
      }),
    )
  }

  /**
   * Resolves to whether the picked files can be saved now. If some are not uploaded yet, the user decides whether to wait for
   * them, leave them out, or save nothing.
   */
  prepareForSaving = async (): Promise<boolean> => {
    const missing = this.all.filter(({ isStored }) => !isStored)
    if (missing.length === 0) return true
    const choice = await showUnfinishedUploads(missing)
    if (choice !== 'wait') return choice === 'leaveOut'
    const uploads = Promise.all([this.photos.uploadAll(), this.files.uploadAll()])
    return (await showLoadingDuring(uploads, '附件上传中')).every(Boolean)
  }

  remove = (files: Attachment[]) => {
    for (const file of files) {
      if (this.photos.list.includes(file)) this.photos.remove(file)
      if (this.files.list.includes(file)) this.files.remove(file)
    }
  }

  stop = () => {
    this.photos.stop()
    this.files.stop()
  }
}
