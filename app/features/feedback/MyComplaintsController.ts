import { observable } from 'mobx'
import { BaseController } from '../../core/BaseController'
import { Draft } from '../../core/Draft'
import { refuse } from '../../core/pages/toast'
import { BillDictEntity } from '../../records/configuration'
import { list } from '../../records/mapping'
import { AliOssUpload } from '../../services/uploads/AliOssUpload'
import { Attachments } from '../../services/uploads/Attachments'
import { EvidenceFileObject } from '../../services/uploads/EvidenceFileObject'
import { ImagePickerManager } from '../../ui/media/ImagePickerManager'
import { mostPhotos } from './mostPhotos'

const attachmentType = '36'
const [picture, video] = [2, 4]
const emptyForm = {
  feedbackType: null as string | null,
  appType: null as string | null,
  content: '',
  files: [] as EvidenceFileObject[],
}
const keysOf = (files: EvidenceFileObject[]) => files.map(({ evidenceContent }) => evidenceContent)

export class MyComplaintsController extends BaseController {
  /** Null until they have come. */
  @observable accessor feedbackTypes: BillDictEntity[] | null = null
  @observable accessor appTypes: BillDictEntity[] | null = null
  private readonly draft = new Draft(this, 'feedback', emptyForm)
  readonly form = this.draft.form
  readonly attachments = new Attachments(this.form.files, (files) => AliOssUpload.uploadFile(files, { attachmentType }))

  get photos() {
    return this.attachments.list.filter(({ evidenceType }) => evidenceType === picture)
  }
  get videos() {
    return this.attachments.list.filter(({ evidenceType }) => evidenceType === video)
  }

  override onInit() {
    this.readPage(this.readTypes)
    void this.attachments.uploadAll()
    this.untilClosed(this.attachments.stop)
  }

  private readonly readTypes = async () => {
    const appTypes = this.getBillDictList('staff_feedback_app_type', { showLoadAnimation: false })
    this.feedbackTypes = await this.getBillDictList('staff_feedback_type')
    this.appTypes = await appTypes
  }

  private async getBillDictList(dictType: string, { showLoadAnimation = true } = {}) {
    const { result } = await this.getRequest(list(BillDictEntity), '/appapi/dict/type/list', { params: { dictType }, showLoadAnimation })
    return result ?? []
  }

  selectPhoto = async () => {
    const picked = await ImagePickerManager.selectEvidenceMultiImage()
    this.attachments.add(...picked.slice(0, mostPhotos - this.photos.length))
  }

  selectVideo = async () => {
    const picked = await ImagePickerManager.selectVideo()
    if (!picked) return
    const evidenceFileName = `视频${this.videos.length + 1}.mp4`
    this.attachments.add(new EvidenceFileObject({ path: picked.path, evidenceFileName, evidenceType: video }))
  }

  /** Answers whether the feedback was sent. */
  staffFeedback = async (): Promise<boolean> => {
    const { content, feedbackType, appType } = this.form
    if (!content) return refuse('请填写投诉内容')
    if (!(await this.attachments.uploadAllToSend())) return false
    return this.draft.send('/appapi/staffFeedback/add', {
      imageList: keysOf(this.photos),
      videoList: keysOf(this.videos),
      appType,
      content,
      feedbackType,
    })
  }
}
