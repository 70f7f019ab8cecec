import { BaseController } from '../../../core/BaseController'
import { type GroupUserListData, staff } from '../../../records/chatMembers'
import { Form } from '../../../ui/forms/Form'
import { opinionField, starsField } from './ratingFields'

const titles: Record<string, string> = {
  1: '评价客服',
  2: '评价律师',
  3: '评价法务',
  4: '评价业务员',
  5: '评价法务助理',
  6: '评价调解员',
}

/** The page is opened with the member of a group who is rated. */
export class CommentController extends BaseController<GroupUserListData | undefined> {
  readonly form = new Form(this, `rating ${this.args?.userId}`, {
    content: opinionField,
    scoreFw: starsField('服务态度', 'scoreFw'),
    scoreXy: starsField('响应速度', 'scoreXy'),
    scoreZy: starsField('专业程度', 'scoreZy'),
  })

  /** Undefined for staff whose role is unknown. */
  readonly title = this.args?.userType === staff ? titles[this.args.tagType ?? ''] : '评价'

  /** Resolves to whether the rating was sent. */
  submitAppScore = () => this.form.send('/appapi/agent/im/submitAppScore', { faUserId: this.args?.userId ?? null }, '评价成功')
}
