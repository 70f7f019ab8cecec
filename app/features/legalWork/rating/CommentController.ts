import { BaseController } from '../../../core/BaseController'
import { Draft } from '../../../core/Draft'
import { refuse } from '../../../core/pages/toast'
import { type GroupUserListData, staff } from '../../../records/chatMembers'

/** What is rated, by the names that the back end has for it. */
export const qualities = [
  { key: 'scoreFw', label: '服务态度' },
  { key: 'scoreXy', label: '响应速度' },
  { key: 'scoreZy', label: '专业程度' },
] as const

const titles: Record<string, string> = {
  1: '评价客服',
  2: '评价律师',
  3: '评价法务',
  4: '评价业务员',
  5: '评价法务助理',
  6: '评价调解员',
}
const percentOfStar = 20

/** How many stars each has got. */
const noStars: Record<(typeof qualities)[number]['key'], number | null> = { scoreFw: null, scoreXy: null, scoreZy: null }

/** Is opened with the member of a group who is rated. */
export class CommentController extends BaseController<GroupUserListData | undefined> {
  private readonly draft = new Draft(this, `rating ${this.args?.userId}`, { content: '', ...noStars })
  readonly form = this.draft.form

  /** None for staff whose role is unknown. */
  readonly title = this.args?.userType === staff ? titles[this.args.tagType ?? ''] : '评价'

  /** Answers whether the rating has arrived. */
  submitAppScore = async (): Promise<boolean> => {
    const { content, ...stars } = this.form
    if (!content) return refuse('请填写服务感受')
    const missing = qualities.find(({ key }) => stars[key] === null)
    if (missing) return refuse(`请给${missing.label}评分`)
    const scores = Object.fromEntries(qualities.map(({ key }) => [key, stars[key]! * percentOfStar]))
    return this.draft.send('/appapi/agent/im/submitAppScore', { faUserId: this.args?.userId ?? null, content, ...scores }, '评价成功')
  }
}
