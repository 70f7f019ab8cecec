import { BaseController, quietly } from '../../../core/BaseController'
import { navigator } from '../../../core/pages/navigator'
import { GroupUserListEntity } from '../../../records/chatMembers'
import { list } from '../../../records/mapping'
import { SharedText } from '../../../ui/dialogs/SharedText'
import { Form } from '../../../ui/forms/Form'
import { hiddenField, longText } from '../../../ui/forms/fields'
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
      /** The remark when the user began to edit it. */
      before: hiddenField(''),
    },
    { start: { remark: this.args?.remark ?? '', before: this.args?.remark ?? '' } },
  )

  override complete = () => navigator.close(this.route, this.form.values.remark)

  private readonly sharedRemark = new SharedText(
    async () => {
      const { succeeded, result } = await this.readByPost(list(GroupUserListEntity), membersPath(this.args?.groupId), quietly)
      return succeeded ? (result ?? []) : undefined
    },
    ([firstCategory]) => firstCategory?.remark ?? '',
  )

  addRemark = async (): Promise<boolean> => {
    const { before: previousRemark, remark } = this.form.values
    const submitOptions = this.sharedRemark.replacing(previousRemark, remark)
    const isSaved = await this.form.send('/appapi/chatRemark/saveRemark', { groupId: this.args?.groupId }, undefined, submitOptions)
    if (isSaved) this.complete()
    return isSaved
  }
}
