import { compareShallow, computed, observableShallow, reaction } from 'mobx'
import { type BaseController, quietly, withoutIndicator } from '../../../../core/BaseController'
import { showTextToast } from '../../../../core/pages/toast'
import { type Application, ChatCode, chat } from '../../../../platform/chat'
import { ApplyGroupInfoEntity } from '../../../../records/chatMembers'
import { any, list } from '../../../../records/mapping'
import { joinApplications } from '../../shared/joinApplications'
import { readMembers } from '../readMembers'

/** The chat service sends no event when another user rejects an application. */
const pollIntervalMs = 5000

/** Applications to join the group of an open chat. Everyone who manages the group can decide, and the first decision is final. */
export class Applicants {
  @observableShallow private accessor profiles = new Map<string, ApplyGroupInfoEntity>()

  constructor(
    private readonly controller: BaseController<any>,
    private readonly groupID: string,
  ) {}

  follow() {
    void joinApplications.load()
    this.controller.addCleanup(
      reaction(() => this.people.map(({ userID }) => userID), this.loadProfiles, { equals: compareShallow, fireImmediately: true }),
    )
  }

  /** Polls the applications. Returns a function that stops the polling. */
  startPolling = () => {
    let isStopped = false
    void joinApplications.load()
    this.controller.pollWhileVisible(pollIntervalMs, async () => {
      if (!isStopped) void joinApplications.load()
      return isStopped
    })
    return () => {
      isStopped = true
    }
  }

  get count() {
    return joinApplications.of(this.groupID).length
  }

  /** One entry per person, even if they have applied several times. */
  @computed get people() {
    const byPerson = Map.groupBy(joinApplications.of(this.groupID), ({ toUser }) => toUser)
    return Array.from(byPerson, ([userID, applications]) => {
      const [{ fromUser, fromUserNickName, fromUserFaceUrl }] = applications as [Application]
      const applicantProfile = fromUser === userID ? { nickname: fromUserNickName, avatar: fromUserFaceUrl } : null
      const { nickname, avatar } = this.profiles.get(userID) ?? applicantProfile ?? {}
      return { userID, applications, nickname: nickname ?? '', avatar }
    })
  }

  /** Resolves to whether the chat service has accepted the decision. */
  decide = async ({ userID, applications }: Applicant, isAccepted: boolean): Promise<boolean> => {
    const respond = isAccepted ? chat.acceptGroupApplication : chat.refuseGroupApplication
    const responses = await Promise.all(applications.map((application) => respond(application)))
    const isDone = responses.some(({ code }) => code === ChatCode.success)
    if (isDone) {
      if (isAccepted) void this.reportJoined(userID)
      joinApplications.settle(this.groupID, userID)
    }
    void joinApplications.load() // the list is outdated if a colleague has decided first
    showTextToast(isDone ? '操作成功' : `操作失败 ${responses[0]!.desc}`)
    return isDone
  }

  private reportJoined(userID: string) {
    const params = { groupImNo: this.groupID, userImNos: [userID] }
    const hasHappened = async () => {
      const { result } = await readMembers(this.controller, this.groupID, quietly)
      return result?.some(({ userImNo }) => userImNo === userID) ?? false
    }
    return this.controller.change(any, '/appapi/imChatGroupUser/consentAdd', { params, hasHappened, ...withoutIndicator })
  }

  private loadProfiles = async (userIds: string[]) => {
    if (!userIds.length) return
    const path = '/appapi/imChatGroup/getUserInfoList'
    const { result } = await this.controller.readByPost(list(ApplyGroupInfoEntity), path, { params: { userIds }, ...withoutIndicator })
    for (const person of result ?? []) if (person.userId) this.profiles.set(person.userId, person)
  }
}

export type Applicant = Applicants['people'][number]
