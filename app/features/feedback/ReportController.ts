import { BaseController } from '../../core/BaseController'
import { multipart } from '../../core/requests/multipart'
import { Form } from '../../ui/forms/Form'
import { longText, photos } from '../../ui/forms/fields'

const reportTag = 1

/** The page's argument is the name of the reported chat. */
export class ReportController extends BaseController<string | undefined> {
  readonly reportName = this.args ?? ''
  readonly form = new Form(
    this,
    `report ${this.reportName}`,
    {
      content: longText('举报内容描述', { hint: '请描述您的内容', missing: '请填写投诉内容', lines: 5 }),
      images: photos('证据截图', 'file', { addText: '添加截图' }),
    },
    { pack: (params) => multipart({ tagLabel: reportTag, ...params }) },
  )

  submitAppComplain = () => this.form.send('/appapi/common/submitAppComplain')
}
