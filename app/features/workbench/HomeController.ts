import { readUser } from '../../core/account/readUser'
import { StorageManager } from '../../core/account/StorageManager'
import { keepAnswer } from '../../core/answers/keepAnswer'
import { BaseController, inBackground, quietly } from '../../core/BaseController'
import { JsBackRefreshData, QLYAppLifecycleState } from '../../core/events'
import { CommonRequest } from '../../core/requests/CommonRequest'
import { domains } from '../../core/requests/domains'
import { CourseRows } from '../../records/courses'
import { any, type Kind, list } from '../../records/mapping'
import { Home1Entity, HomeHotGoodGoods } from '../../records/workbench'
import { type Scope, scopeList } from './scopeList'

const domainCheckMs = 10_000

/** Loads the content of the workbench. Also renews the domain list, because the workbench stays open as long as the app. */
export class HomeController extends BaseController {
  readonly clientData = this.figures(list(Home1Entity), 'agentClientData')
  readonly turnover = this.figures(any, 'turnoverData')
  readonly courses = this.answerOf(list(CourseRows), '/appapi/course/getLatestCourse', { method: 'get', ...quietly })
  readonly hotGoods = this.answerOf(list(HomeHotGoodGoods), '/appapi/mallGoods/searchHot', { method: 'get', ...inBackground })

  override onInit() {
    const timer = setInterval(() => void domains.refreshWhenExpired(), domainCheckMs)
    this.untilClosed(() => clearInterval(timer))
    this.untilClosed(JsBackRefreshData.on(this.readFiguresAgain))
    this.untilClosed(QLYAppLifecycleState.on((state) => state === 'resumed' && this.readFiguresAgain()))
    if (StorageManager.isLoggedIn) void readUser(this, inBackground)
  }

  /** Figures of the people whom the user has chosen. The phone stores them, so that the next start shows them at once. */
  private figures<Answer>(kind: Kind<Answer>, name: string) {
    const by = ({ value }: Scope) => ({ type: value })
    const answer = this.chosenAnswerOf(kind, `/appapi/homeStatistics/${name}`, {
      start: () => scopeList[0] as Scope,
      by,
      followsChanges: true,
      ...inBackground,
    })
    this.untilClosed(keepAnswer(answer, kind, name))
    return answer
  }

  /** Resolves with the first response, while the others are still in flight. */
  onRefresh = () => {
    void CommonRequest.getPermissionList()
    void this.hotGoods.read()
    return Promise.race([this.clientData.read(), this.turnover.read(), this.courses.read()])
  }

  /** Called when the user returns to the app or from the customers, where the figures may have changed. Also retries failures. */
  readFiguresAgain = () => {
    const missing = [this.courses, this.hotGoods].filter(({ status }) => status === 'failed')
    for (const answer of [this.clientData, this.turnover, ...missing]) void answer.read(quietly)
  }
}
