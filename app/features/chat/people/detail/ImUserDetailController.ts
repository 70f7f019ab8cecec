import { computed } from 'mobx'
import { BaseController } from '../../../../core/BaseController'
import { type GroupUserListData, LegalScoreEntity, staff } from '../../../../records/chatMembers'

const staffTitles: Record<string, string> = { 1: '客服专员', 2: '客服', 3: '法务', 4: '业务员', 5: '法务助理', 6: '调解员' }

/** The page is opened with a member of a group. */
export class ImUserDetailController extends BaseController<GroupUserListData | undefined> {
  /** Undefined for staff whose role is unknown. */
  readonly title = this.args?.userType === staff ? staffTitles[this.args.tagType ?? ''] : '用户'
  /** Whether the page ends in an empty bar: for all known roles of staff except 客服. */
  readonly hasBottomBar = this.args?.userType === staff && ['1', '3', '4', '5', '6'].includes(this.args.tagType ?? '')
  /** Scores and comments from the member's clients. */
  readonly rating = this.remoteValue(LegalScoreEntity, '/appapi/agent/im/findAvgScore', {
    method: 'get',
    getParams: () => ({ faUserId: this.args?.userId ?? null }),
  })

  @computed get avgScore(): number | null {
    const { scoreFw = null, scoreXy = null, scoreZy = null, avgScore = null } = this.rating.value ?? {}
    if (scoreFw === null || scoreXy === null || scoreZy === null) return avgScore
    return Math.trunc((scoreFw + scoreXy + scoreZy) / 3)
  }

  /** A member without ratings has the full score. */
  percent = (score: number | null | undefined) => (this.rating.value ? `${score ?? 100}%` : '--')
}
