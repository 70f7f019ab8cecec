import { refreshUser } from '../../core/account/refreshUser'
import { StorageManager } from '../../core/account/StorageManager'
import { BaseController, quietly, withoutIndicator } from '../../core/BaseController'
import { JsBackRefreshData, QLYAppLifecycleState } from '../../core/events'
import { cacheValue } from '../../core/remoteValues/cacheValue'
import { CommonRequest } from '../../core/requests/CommonRequest'
import { domains } from '../../core/requests/domains'
import { CourseRows } from '../../records/courses'
import { any, list, type Schema } from '../../records/mapping'
import { Home1Entity, HomeHotGoodGoods } from '../../records/workbench'
import { type Scope, scopeList } from './scopeList'

const domainCheckMs = 10_000

/** Loads the content of the workbench. Also renews the domain list, because the workbench stays open as long as the app. */
export class HomeController extends BaseController {
  readonly clientData = this.createFigures(list(Home1Entity), 'agentClientData')
  readonly turnover = this.createFigures(any, 'turnoverData')
  readonly courses = this.remoteValue(list(CourseRows), '/appapi/course/getLatestCourse', { method: 'get', ...quietly })
  readonly hotGoods = this.remoteValue(list(HomeHotGoodGoods), '/appapi/mallGoods/searchHot', { method: 'get', ...withoutIndicator })

  override onInit() {
    const timer = setInterval(() => void domains.refreshWhenExpired(), domainCheckMs)
    this.addCleanup(() => clearInterval(timer))
    this.addCleanup(JsBackRefreshData.on(this.reloadFigures))
    this.addCleanup(QLYAppLifecycleState.on((state) => state === 'resumed' && this.reloadFigures()))
    if (StorageManager.isLoggedIn) void refreshUser(this, withoutIndicator)
  }

  /** Figures of the people whom the user has chosen. The phone stores them, so that the next start shows them at once. */
  private createFigures<Data>(schema: Schema<Data>, name: string) {
    const getParams = ({ value }: Scope) => ({ type: value })
    const source = this.remoteValueByChoice(schema, `/appapi/homeStatistics/${name}`, {
      getInitialChoice: () => scopeList[0] as Scope,
      getParams,
      followsChanges: true,
      ...withoutIndicator,
    })
    this.addCleanup(cacheValue(source, schema, name))
    return source
  }

  /** Resolves with the first response, so that the refresh indicator does not wait for the slower ones. */
  onRefresh = () => {
    void CommonRequest.getPermissionList()
    void this.hotGoods.load()
    return Promise.race([this.clientData.load(), this.turnover.load(), this.courses.load()])
  }

  /** Called when the user returns to the app or to this page, because the figures may have changed. Also retries failed requests. */
  reloadFigures = () => {
    const failedValues = [this.courses, this.hotGoods].filter(({ status }) => status === 'failed')
    for (const source of [this.clientData, this.turnover, ...failedValues]) void source.load(quietly)
  }
}
