import { BaseController } from '../../../core/BaseController'
import { Draft } from '../../../core/Draft'
import { navigator } from '../../../core/pages/navigator'
import { refuse } from '../../../core/pages/toast'

interface RemarkedGroup {
  groupId?: string
  remark?: string | null
  faceUrl?: string
}

/** Closes with the new remark, once it is saved. */
export class GroupRemarkController extends BaseController<RemarkedGroup | undefined> {
  private readonly draft = new Draft(this, `group remark ${this.args?.groupId}`, { remark: this.args?.remark ?? '' })
  readonly form = this.draft.form

  override complete = () => navigator.close(this.route, this.form.remark)

  addRemark = async (): Promise<boolean> => {
    const { remark } = this.form
    if (!remark) return refuse('请输入备注')
    const isSaved = await this.draft.send('/appapi/chatRemark/saveRemark', { groupId: this.args?.groupId, remark })
    if (isSaved) this.complete()
    return isSaved
  }
}
