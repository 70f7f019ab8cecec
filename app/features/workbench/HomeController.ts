import { observableShallow } from 'mobx'
import { readUser } from '../../core/account/readUser'
import { StorageManager } from '../../core/account/StorageManager'
import { BaseController, inBackground, quietly } from '../../core/BaseController'
import { JsBackRefreshData } from '../../core/events'
import { domains } from '../../core/requests/domains'
import { app } from '../../platform/app'
import { CourseRows } from '../../records/courses'
import { any, list } from '../../records/mapping'
import { Home1Entity, HomeHotGoodGoods } from '../../records/workbench'
import { ScopedFigures } from './ScopedFigures'
import { amountsOf } from './turnover/amounts'

const domainCheckMs = 10_000

/** What the workbench shows, and what goes on behind it while the shell lives. */
export class HomeController extends BaseController {
  readonly clientData = new ScopedFigures(
    async (request) => (await this.postRequest(list(Home1Entity), '/appapi/homeStatistics/agentClientData', request)).result,
  )
  readonly turnover = new ScopedFigures(async (request) =>
    amountsOf((await this.postRequest(any, '/appapi/homeStatistics/turnoverData', request)).result),
  )
  /** null until the first answer, as the goods are. */
  @observableShallow accessor courseList: CourseRows[] | null = null
  @observableShallow accessor hotGoodsList: HomeHotGoodGoods[] | null = null

  override onInit() {
    const timer = setInterval(() => void domains.refreshWhenExpired(), domainCheckMs)
    this.untilClosed(() => clearInterval(timer))
    this.untilClosed(app.onOnline((isOnline) => isOnline && void this.onRefresh()))
    this.untilClosed(JsBackRefreshData.on(this.readFiguresAgain))
    void this.clientData.read(inBackground)
    void this.turnover.read()
    void this.getLatestCourse()
    if (StorageManager.isLoggedIn) void readUser(this, inBackground)
    void this.loadShopData()
  }

  /** Ends with the first answer; the others follow. */
  onRefresh = () => {
    const figures = [this.clientData, this.turnover].map((one) => one.read(inBackground))
    void this.loadShopData()
    return Promise.race([...figures, this.getLatestCourse()])
  }

  /** When the user comes back from the customers, whose figures they are, and when one is changed later. */
  readFiguresAgain = () => {
    for (const figures of [this.clientData, this.turnover]) void figures.read(quietly)
  }

  private async getLatestCourse(): Promise<boolean> {
    const { succeeded, result } = await this.getRequest(list(CourseRows), '/appapi/course/getLatestCourse', quietly)
    this.courseList = result ?? this.courseList ?? []
    return succeeded
  }

  private async loadShopData() {
    const { result } = await this.getRequest(list(HomeHotGoodGoods), '/appapi/mallGoods/searchHot', inBackground)
    this.hotGoodsList = result ?? this.hotGoodsList ?? []
  }
}
