import { observable } from 'mobx'
import { loading } from '../../../core/pages/loading'
import { calculateSize } from '../../../core/ToolsUtil'
import { pickers } from '../../../platform/pickers'
import { evidenceTypes } from '../../../records/evidence'
import { endingOf } from '../../../services/files/fileNames'
import { AliOssUpload } from '../../../services/uploads/AliOssUpload'
import { Attachments } from '../../../services/uploads/Attachments'
import { EvidenceFileObject } from '../../../services/uploads/EvidenceFileObject'
import { ImagePickerManager } from '../../../ui/media/ImagePickerManager'
import { askPermission } from '../../../ui/permissions/askPermission'
import { showUnfinishedUploads } from './showUnfinishedUploads'

const extensions = ['pdf', 'doc', 'txt', 'docx', 'mp3', 'mp4', 'xls']

const attachments = () =>
  new Attachments<EvidenceFileObject>(observable([]), (files) => AliOssUpload.uploadFile(files, { showLoading: false }))

/** Photos and files on their way into the library. They stay until they are saved or removed, whatever dialog is open. */
export class EvidenceUploads {
  readonly photos = attachments()
  readonly files = attachments()

  get all() {
    return [...this.photos.list, ...this.files.list]
  }

  selectPhoto = async () => {
    const picked = await ImagePickerManager.selectEvidenceMultiImage()
    if (picked.length > 0) this.photos.add(...picked)
  }

  selectFile = async () => {
    if (!(await askPermission('storage', { explains: false }))) return
    const picked = await pickers.documents({ extensions, several: true })
    if (picked.length === 0) return
    this.files.add(
      ...picked.map(({ path, name, size }) => {
        const evidenceType = endingOf(name) === 'mp4' ? evidenceTypes.video : evidenceTypes.file
        return new EvidenceFileObject({ path, evidenceFileName: name, evidenceFileSize: calculateSize(size), evidenceType })
      }),
    )
  }

  /**
   * Whether what has been picked can be saved now. While something is not there yet, the user decides: to wait for it, to
   * leave it out, or to save nothing.
   */
  areReady = async (): Promise<boolean> => {
    const missing = this.all.filter(({ isUploaded }) => !isUploaded)
    if (missing.length === 0) return true
    const choice = await showUnfinishedUploads(missing)
    if (choice !== 'wait') return choice === 'leaveOut'
    const uploads = Promise.all([this.photos.uploadAll(), this.files.uploadAll()])
    return (await loading.during(uploads, '附件上传中')).every(Boolean)
  }

  remove = (files: EvidenceFileObject[]) => {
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
