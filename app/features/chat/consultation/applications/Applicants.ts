import { compareShallow, computed, observableShallow, reaction } from 'mobx'
import { type BaseController, inBackground, quietly } from '../../../../core/BaseController'
import { showTextToast } from '../../../../core/pages/toast'
import { type Application, ChatCode, chat } from '../../../../platform/chat'
import { ApplyGroupInfoEntity } from '../../../../records/chatMembers'
import { any, list } from '../../../../records/mapping'
import { joinApplications } from '../../shared/joinApplications'
import { readMembers } from '../readMembers'

/** The service does not tell that somebody else has turned a person away. */
const lookAgainMs = 5000

/** Who asks to be let into the group of an open chat. Whoever leads the group can decide, and whoever is first does. */
export class Applicants {
  @observableShallow private accessor known = new Map<string, ApplyGroupInfoEntity>()

  constructor(
    private readonly controller: BaseController<any>,
    private readonly groupID: string,
  ) {}

  follow() {
    void joinApplications.load()
    this.controller.untilClosed(
      reaction(() => this.people.map(({ userID }) => userID), this.lookUp, { equals: compareShallow, fireImmediately: true }),
    )
  }

  /** Keeps the list as it is with the service, until the function that it gives is called. */
  lookAgain = () => {
    let isLeft = false
    void joinApplications.load()
    this.controller.whileSeen(lookAgainMs, async () => {
      if (!isLeft) void joinApplications.load()
      return isLeft
    })
    return () => {
      isLeft = true
    }
  }

  get count() {
    return joinApplications.of(this.groupID).length
  }

  /** Each person once, however often they have asked. */
  @computed get people() {
    const byPerson = Map.groupBy(joinApplications.of(this.groupID), ({ toUser }) => toUser)
    return Array.from(byPerson, ([userID, applications]) => {
      const [{ fromUser, fromUserNickName, fromUserFaceUrl }] = applications as [Application]
      const own = fromUser === userID ? { nickname: fromUserNickName, avatar: fromUserFaceUrl } : null
      const { nickname, avatar } = this.known.get(userID) ?? own ?? {}
      return { userID, applications, nickname: nickname ?? '', avatar }
    })
  }

  /** Answers whether it is decided. */
  decide = async ({ userID, applications }: Applicant, isAccepted: boolean): Promise<boolean> => {
    const tell = isAccepted ? chat.acceptGroupApplication : chat.refuseGroupApplication
    const answers = await Promise.all(applications.map((application) => tell(application)))
    const isDone = answers.some(({ code }) => code === ChatCode.success)
    if (isDone) {
      if (isAccepted) void this.reportJoined(userID)
      joinApplications.settle(this.groupID, userID)
    }
    void joinApplications.load() // somebody else may have been first
    showTextToast(isDone ? '操作成功' : `操作失败 ${answers[0]!.desc}`)
    return isDone
  }

  private reportJoined(userID: string) {
    const params = { groupImNo: this.groupID, userImNos: [userID] }
    const hasHappened = async () => {
      const { result } = await readMembers(this.controller, this.groupID, quietly)
      return result?.some(({ userImNo }) => userImNo === userID) ?? false
    }
    return this.controller.change(any, '/appapi/imChatGroupUser/consentAdd', { params, hasHappened, ...inBackground })
  }

  private lookUp = async (userIds: string[]) => {
    if (!userIds.length) return
    const path = '/appapi/imChatGroup/getUserInfoList'
    const { result } = await this.controller.readByPost(list(ApplyGroupInfoEntity), path, { params: { userIds }, ...inBackground })
    for (const person of result ?? []) if (person.userId) this.known.set(person.userId, person)
  }
}

export type Applicant = Applicants['people'][number]
