import { BaseController } from '../../../core/BaseController'
import { navigator } from '../../../core/pages/navigator'
import { GroupUserListEntity } from '../../../records/chatMembers'
import { list } from '../../../records/mapping'
import { mayReplace } from '../../../ui/dialogs/mayReplace'
import { Form } from '../../../ui/forms/Form'
import { longText, unseen } from '../../../ui/forms/fields'
import { membersPath } from './membersPath'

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
    {
      remark: longText('备注', { hint: '备注', missing: '请输入备注', lines: 4 }),
      /** What it was when the user began. */
      before: unseen(''),
    },
    { start: { remark: this.args?.remark ?? '', before: this.args?.remark ?? '' } },
  )

  override complete = () => navigator.close(this.route, this.form.values.remark)

  addRemark = async (): Promise<boolean> => {
    if (!this.form.check() || !(await this.mayReplace())) return false
    const isSaved = await this.form.send('/appapi/chatRemark/saveRemark', { groupId: this.args?.groupId })
    if (isSaved) this.complete()
    return isSaved
  }

  private mayReplace() {
    const { before, remark: written } = this.form.values
    const read = async () => {
      const { succeeded, result } = await this.readByPost(list(GroupUserListEntity), membersPath(this.args?.groupId))
      return succeeded && (result ?? [])
    }
    return mayReplace({ before, written, read, textOf: ([first]) => first?.remark ?? '' })
  }
}
