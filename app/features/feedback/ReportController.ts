import { BaseController } from '../../core/BaseController'
import { Draft } from '../../core/Draft'
import { refuse } from '../../core/pages/toast'
import { waitFor } from '../../core/pages/waitFor'
import { files } from '../../platform/files'
import type { Picked } from '../../platform/pickers'
import { ImagePickerManager } from '../../ui/media/ImagePickerManager'
import { mostPhotos } from './mostPhotos'

const reportTag = 1

/** Is opened with the name of what is reported. */
export class ReportController extends BaseController<string | undefined> {
  private readonly draft = new Draft(this, `report ${this.args ?? ''}`, { content: '', images: [] as Picked[] })
  readonly form = this.draft.form

  /** The phone may still be handing over what was picked. */
  private picking: Promise<void> = Promise.resolve()

  get reportName() {
    return this.args ?? ''
  }

  /** The phone does not keep picked pictures for ever. */
  override async onInit() {
    for (const image of [...this.form.images]) if (!(await files.exists(image.path))) this.remove(image)
  }

  selectPhoto = () => {
    this.picking = this.addPhotos()
    return this.picking
  }

  private async addPhotos() {
    const picked = await ImagePickerManager.selectMultiImage()
    this.form.images = [...this.form.images, ...picked].slice(0, mostPhotos)
  }

  remove = (image: Picked) => {
    this.form.images = this.form.images.filter((other) => other !== image)
  }

  private async buildForm() {
    const form = new FormData()
    for (const [index, { path }] of this.form.images.entries()) form.append('file', await files.read(path), `complainImage_${index}.png`)
    form.append('tagLabel', String(reportTag))
    form.append('content', this.form.content)
    return form
  }

  /** Answers whether the report was sent. */
  submitAppComplain = async (): Promise<boolean> => {
    if (!this.form.content) return refuse('请填写投诉内容')
    await waitFor(this.picking)
    const params = await waitFor(this.buildForm())
    return this.draft.send('/appapi/common/submitAppComplain', params)
  }
}
