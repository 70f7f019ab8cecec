import { BaseController } from '../../../core/BaseController'
import { navigator } from '../../../core/pages/navigator'
import { Form } from '../../../ui/forms/Form'
import { longText } from '../../../ui/forms/fields'

interface RemarkedGroup {
  groupId?: string
  remark?: string | null
  faceUrl?: string
}

/** Closes with the new remark, once it is saved. */
export class GroupRemarkController extends BaseController<RemarkedGroup | undefined> {
  readonly form = new Form(
    this,
    `group remark ${this.args?.groupId}`,
    { remark: longText('备注', { hint: '备注', missing: '请输入备注', lines: 4 }) },
    { start: { remark: this.args?.remark ?? '' } },
  )

  override complete = () => navigator.close(this.route, this.form.values.remark)

  addRemark = async (): Promise<boolean> => {
    const isSaved = await this.form.send('/appapi/chatRemark/saveRemark', { groupId: this.args?.groupId })
    if (isSaved) this.complete()
    return isSaved
  }
}
