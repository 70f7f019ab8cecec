import { observable } from 'mobx'
import { BaseController, inBackground, type Manner } from '../../core/BaseController'
import { BillDictEntity } from '../../records/configuration'
import { list } from '../../records/mapping'
import { Form } from '../../ui/forms/Form'
import { longText } from '../../ui/forms/fields'
import { screenshots, type, videos } from './feedbackFields'

export class MyComplaintsController extends BaseController {
  /** Null until they have come. */
  @observable accessor feedbackTypes: BillDictEntity[] | null = null
  @observable accessor appTypes: BillDictEntity[] | null = null

  readonly form = new Form(this, 'feedback', {
    feedbackType: type('反馈类型', () => this.feedbackTypes),
    appType: type('应用类型', () => this.appTypes),
    content: longText('反馈内容', { hint: '请输入内容', missing: '请填写投诉内容', lines: 5 }),
    screenshots,
    videos,
  })

  override onInit() {
    this.readPage(this.readTypes)
  }

  private readonly readTypes = async () => {
    const appTypes = this.getBillDictList('staff_feedback_app_type', inBackground)
    this.feedbackTypes = await this.getBillDictList('staff_feedback_type')
    this.appTypes = await appTypes
  }

  private async getBillDictList(dictType: string, options: Manner = {}) {
    const { result } = await this.getRequest(list(BillDictEntity), '/appapi/dict/type/list', { params: { dictType }, ...options })
    return result ?? []
  }

  /** Answers whether the feedback was sent. */
  staffFeedback = () => this.form.send('/appapi/staffFeedback/add')
}
