import { observable } from 'mobx'
import type { BaseController } from '../../../core/BaseController'
import { showTextToast } from '../../../core/toast'
import { files } from '../../../platform/files'
import { UpdateImgEntity } from '../../../records/user'
import { ImagePickerManager } from '../../../ui/media/ImagePickerManager'

/** A picked file. */
export interface FileObject {
  path: string
  fileName: string
  /** Where the back end keeps it, once it is uploaded. */
  fileUrl: string | null
}

const tellFailure = (text: string) => showTextToast(`附件上传失败：${text}`)

class Upload {
  @observable accessor percent = 0
  readonly stop = new AbortController()
  ended: Promise<void> = Promise.resolve()
}

/** Files that go to the back end while the user fills in the rest. One that is neither there nor on its way has failed. */
export class Attachments {
  /** Those on their way, by the file's path. */
  readonly uploads = observable.map<string, Upload>()

  constructor(
    private readonly controller: BaseController,
    /** Kept by the caller, together with the rest of the form. */
    readonly list: FileObject[],
  ) {}

  add = async () => {
    const picked = await ImagePickerManager.selectFileOrImage()
    if (!picked) return
    this.list.push({ path: picked.path, fileName: picked.name, fileUrl: null })
    this.upload(this.list.at(-1)!)
  }

  remove = (file: FileObject) => {
    this.uploads.get(file.path)?.stop.abort()
    this.list.splice(this.list.indexOf(file), 1)
  }

  upload = (file: FileObject) => {
    if (file.fileUrl || this.uploads.has(file.path)) return
    this.uploads.set(file.path, new Upload())
    const upload = this.uploads.get(file.path)!
    upload.ended = this.send(file, upload).finally(() => this.uploads.delete(file.path))
  }

  private async send(file: FileObject, upload: Upload) {
    const content = await files.read(file.path).catch(() => null)
    if (!content) return tellFailure('文件已不存在')
    const params = new FormData()
    params.append('file', content, file.fileName)
    const { succeeded, result } = await this.controller.postRequest(UpdateImgEntity, '/appapi/common/upload', {
      params,
      showLoadAnimation: false,
      onFail: tellFailure,
      signal: upload.stop.signal,
      onSendProgress: (sent, total) => {
        upload.percent = Math.trunc((sent * 100) / total)
      },
    })
    if (result?.fileUrl) file.fileUrl = result.fileUrl
    else if (succeeded) tellFailure('未知错误')
  }

  /** Tries once more what has failed, and waits for all that is on its way. Answers whether every file is there. */
  uploadAll = async (): Promise<boolean> => {
    this.list.forEach(this.upload)
    while (this.uploads.size > 0) await Promise.all([...this.uploads.values()].map(({ ended }) => ended))
    return this.list.every(({ fileUrl }) => fileUrl)
  }

  close() {
    for (const { stop } of this.uploads.values()) stop.abort()
  }
}
