import { observable } from 'mobx'
import { BaseController } from '../../core/BaseController'
import { showTextToast } from '../../core/toast'
import { BillDictEntity } from '../../records/configuration'
import { any, list } from '../../records/mapping'
import { AliOssUpload } from '../../services/uploads/AliOssUpload'
import { EvidenceFileObject } from '../../services/uploads/EvidenceFileObject'
import { ImagePickerManager } from '../../ui/media/ImagePickerManager'
import { mostPhotos } from './mostPhotos'

const attachmentType = '36'
const keysOf = (files: EvidenceFileObject[]) => files.map(({ evidenceContent }) => evidenceContent)

export class MyComplaintsController extends BaseController {
  @observable accessor feedbackTypes: BillDictEntity[] = []
  @observable accessor appTypes: BillDictEntity[] = []
  @observable accessor selectedFeedbackType: BillDictEntity | null = null
  @observable accessor selectedAppType: BillDictEntity | null = null
  @observable accessor content = ''
  @observable accessor photos: EvidenceFileObject[] = []
  @observable accessor videos: EvidenceFileObject[] = []

  override onInit() {
    void this.getBillDictList('staff_feedback_type').then((types) => {
      this.feedbackTypes = types
    })
    void this.getBillDictList('staff_feedback_app_type', { showLoadAnimation: false }).then((types) => {
      this.appTypes = types
    })
  }

  private async getBillDictList(dictType: string, { showLoadAnimation = true } = {}) {
    const { result } = await this.getRequest(list(BillDictEntity), '/appapi/dict/type/list', { params: { dictType }, showLoadAnimation })
    return result ?? []
  }

  selectPhoto = async () => {
    const picked = await ImagePickerManager.selectEvidenceMultiImage()
    this.photos = [...this.photos, ...picked].slice(0, mostPhotos)
    void this.upload(this.photos)
  }

  selectVideo = async () => {
    const picked = await ImagePickerManager.selectVideo()
    if (!picked) return
    const evidenceFileName = `视频${this.videos.length + 1}.mp4`
    this.videos.push(new EvidenceFileObject({ path: picked.path, evidenceFileName, evidenceType: 4 }))
    void this.upload(this.videos)
  }

  remove = (file: EvidenceFileObject) => {
    this.photos = this.photos.filter((other) => other !== file)
    this.videos = this.videos.filter((other) => other !== file)
  }

  /** Sends what is not stored yet, once. */
  upload = (files: EvidenceFileObject[]) => AliOssUpload.uploadFile(files, { attachmentType })

  /** Waits for what is on its way, tries once more what failed, and answers whether everything is stored. */
  private async uploadAll(): Promise<boolean> {
    const files = () => [...this.photos, ...this.videos]
    do await this.upload(files())
    while (files().some(({ isUploaded }) => isUploaded === null)) // picked in the meantime
    return files().every(({ isUploaded }) => isUploaded)
  }

  /** Answers whether the feedback was sent. */
  staffFeedback = async (): Promise<boolean> => {
    if (!this.content) {
      showTextToast('请填写投诉内容')
      return false
    }
    if (!(await this.uploadAll())) return false
    const { succeeded, msg } = await this.postRequest(any, '/appapi/staffFeedback/add', {
      params: {
        imageList: keysOf(this.photos),
        videoList: keysOf(this.videos),
        appType: this.selectedAppType?.dictValue ?? null,
        content: this.content,
        feedbackType: this.selectedFeedbackType?.dictValue ?? null,
      },
      once: true,
    })
    if (succeeded) showTextToast(msg || '操作成功')
    return succeeded
  }
}
