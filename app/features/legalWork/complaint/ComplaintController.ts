import { BaseController } from '../../../core/BaseController'
import { Draft } from '../../../core/Draft'
import { type GroupUserListData, staff } from '../../../records/chatMembers'

const titles: Record<string, string> = {
  1: '投诉客服专员',
  2: '投诉律师',
  3: '投诉法务',
  4: '投诉业务员',
  5: '投诉法务助理',
  6: '投诉调解员',
}

/** The page is opened with the member of a group whom the complaint is about. */
export class ComplaintController extends BaseController<GroupUserListData | undefined> {
  private readonly userId = this.args?.userId ?? null
  private readonly draft = new Draft(this, `complaint ${this.userId}`, { content: '' })
  readonly form = this.draft.form

  /** The title is undefined for staff whose role is unknown. */
  readonly title = this.args?.userType === staff ? titles[this.args.tagType ?? ''] : '投诉'

  /** Resolves to whether the complaint was sent. The back end expects the member's id twice: as `sid` and as `groupId`. */
  submitComplain = () => {
    const { userId } = this
    return this.draft.send('/appapi/agent/im/submitComplain', { sid: userId, content: this.form.content, groupId: userId }, '投诉成功')
  }
}
