import { observable } from 'mobx'
import { BaseController, inBackground } from '../../core/BaseController'
import { Draft } from '../../core/Draft'
import { refuse } from '../../core/pages/toast'
import { BillDictEntity } from '../../records/configuration'
import { list } from '../../records/mapping'
import { Attachments } from '../../services/uploads/Attachments'
import { SentFile } from '../../services/uploads/SentFile'
import { storeAs } from '../../services/uploads/storeAs'
import { ImagePickerManager } from '../../ui/media/ImagePickerManager'
import { mostPhotos } from './mostPhotos'

const attachmentType = '36'
const [picture, video] = [2, 4]
const emptyForm = {
  feedbackType: null as string | null,
  appType: null as string | null,
  content: '',
  files: [] as SentFile[],
}
const keysOf = (files: SentFile[]) => files.map(({ url }) => url)

export class MyComplaintsController extends BaseController {
  /** Null until they have come. */
  @observable accessor feedbackTypes: BillDictEntity[] | null = null
  @observable accessor appTypes: BillDictEntity[] | null = null
  private readonly draft = new Draft(this, 'feedback', emptyForm)
  readonly form = this.draft.form
  readonly attachments = new Attachments(storeAs(attachmentType), () => this.form.files)

  get photos() {
    return this.attachments.list.filter(({ type }) => type === picture)
  }
  get videos() {
    return this.attachments.list.filter(({ type }) => type === video)
  }

  override onInit() {
    this.readPage(this.readTypes)
    void this.attachments.uploadAll()
    this.untilClosed(this.attachments.stop)
  }

  private readonly readTypes = async () => {
    const appTypes = this.getBillDictList('staff_feedback_app_type', inBackground)
    this.feedbackTypes = await this.getBillDictList('staff_feedback_type')
    this.appTypes = await appTypes
  }

  private async getBillDictList(dictType: string, { showLoadAnimation = true } = {}) {
    const { result } = await this.getRequest(list(BillDictEntity), '/appapi/dict/type/list', { params: { dictType }, showLoadAnimation })
    return result ?? []
  }

  selectPhoto = async () => {
    const picked = ImagePickerManager.selectEvidenceMultiImage()
    await this.attachments.addPicked(picked.then((photos) => photos.slice(0, mostPhotos - this.photos.length)))
  }

  selectVideo = async () => {
    const picked = await ImagePickerManager.selectVideo()
    if (!picked) return
    const name = `视频${this.videos.length + 1}.mp4`
    this.attachments.add(new SentFile({ path: picked.path, name: name, type: video }))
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
