import { BaseController, withoutIndicator } from '../../core/BaseController'
import { BillDictEntity } from '../../records/configuration'
import { list } from '../../records/mapping'
import { Form } from '../../ui/forms/Form'
import { longText } from '../../ui/forms/fields'
import { screenshotsField, typeField, videosField } from './feedbackFields'

export class MyComplaintsController extends BaseController {
  readonly form = new Form(this, 'feedback', {
    feedbackType: typeField('反馈类型', this.typesOf('staff_feedback_type')),
    appType: typeField('应用类型', this.typesOf('staff_feedback_app_type')),
    content: longText('反馈内容', { hint: '请输入内容', missing: '请填写投诉内容', lines: 5 }),
    screenshots: screenshotsField,
    videos: videosField,
  })

  private typesOf(dictType: string) {
    return this.remoteValue(list(BillDictEntity), '/appapi/dict/type/list', {
      method: 'get',
      getParams: () => ({ dictType }),
      ...withoutIndicator,
    })
  }

  staffFeedback = () => this.form.send('/appapi/staffFeedback/add')
}
