import { StorageManager } from '../../../../core/account/StorageManager'
import { BaseController } from '../../../../core/BaseController'
import type { AiServiceEntity } from '../../../../records/digitalHuman'
import type { Attachment } from '../../../../services/uploads/Attachment'
import { Form } from '../../../../ui/forms/Form'
import { hiddenField, text } from '../../../../ui/forms/fields'
import { returnWithClone } from '../../shared/finish'
import { StudioFile } from '../../shared/StudioFile'
import { hasCloneOf } from '../hasCloneOf'
import { maxCloneMegabytes } from '../maxCloneMegabytes'
import { sexField } from '../sexField'
import { showCourse } from './showCourse'

/** Clones a person's looks, for videos in which a digital human speaks. The page is opened with the service that does this. */
export class CreateCloneController extends BaseController<AiServiceEntity | undefined> {
  readonly form = new Form(
    this,
    'studio figure',
    {
      name: text('数字人分身名称', { hint: '请输入数字分身名称...', missing: '请输入数字人分身名称', maxLength: 500, clears: true }),
      sex: sexField(),
      film: hiddenField<Attachment[]>([]),
    },
    { hasHappened: ({ videoSourceUrl }) => hasCloneOf(this, 'figure', videoSourceUrl) },
  )
  readonly videoFile = new StudioFile(this, 'figure', () => this.form.values.film, maxCloneMegabytes)

  override onInit() {
    if (StorageManager.figureDialog !== null) return
    showCourse()
    StorageManager.figureDialog = true
  }

  get label(): string {
    const { platformServiceUsableCount: remainingUses, unitName, unitPrice } = this.args ?? {}
    const price = remainingUses ? `剩余${remainingUses}${unitName ?? ''}` : unitPrice ? `${unitPrice}${unitName ?? ''}` : ''
    return `${price}克隆形象`
  }

  addFigure = () => this.lockFields(this.send())

  private async send() {
    if (!this.form.check()) return false
    const videoSourceUrl = await this.videoFile.addressToSend('请上传视频')
    if (!videoSourceUrl) return false
    if (!(await this.form.send('/appapi/figure/add', { platformServiceId: this.args?.id ?? null, videoSourceUrl }))) return false
    returnWithClone(this, 'figure')
    return true
  }
}
