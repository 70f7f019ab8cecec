import { observable } from 'mobx'
import { BaseController, quietly, type RequestVisibility, withoutIndicator } from '../../../core/BaseController'
import { PagedList, type PageQuery } from '../../../core/lists/PagedList'
import { pushNamed } from '../../../core/pages/navigator'
import { BaseResponse } from '../../../core/requests/BaseResponse'
import { list } from '../../../records/mapping'
import { SysNotifyCategoryEntity, SysNotifyListEntity, type SysNotifyListRows } from '../../../records/messages'
import { NoticeRead } from '../announcements/NoticeRead'
import { parseArgb } from './argb'
import { messageTargetOf } from './messageParams'

export class SystemMessageController extends BaseController {
  @observable accessor modules: SysNotifyCategoryEntity[] = []
  @observable accessor selectedModule: SysNotifyCategoryEntity | null = null
  /** The module of each message. While the messages of a newly selected module load, those of the previous one are still shown. */
  private readonly moduleValues = new WeakMap<SysNotifyListRows, number | null>()

  readonly messages = new PagedList(10, (page) => this.readMessages(page), { getRows: ({ rows }) => rows })

  override onInit() {
    this.addCleanup(NoticeRead.on(this.countUnread))
  }

  /** Loads missing modules first, so that a retry of the messages also retries the modules. */
  private async readMessages({ pageNum, pageSize }: PageQuery) {
    if (!this.selectedModule) {
      const { code, msg } = await this.readModules()
      if (!this.selectedModule) return new BaseResponse<SysNotifyListEntity>({ code, msg })
    }
    const notifyModuleType = this.selectedModule.value
    const response = await this.getRequest(SysNotifyListEntity, '/appapi/systemNotify/getNotifyMessageList', {
      params: { pageNum, pageSize, notifyModuleType },
      ...withoutIndicator,
    })
    for (const message of response.result?.rows ?? []) this.moduleValues.set(message, notifyModuleType)
    return response
  }

  private getModules = (visibility?: RequestVisibility) =>
    this.getRequest(list(SysNotifyCategoryEntity), '/appapi/systemNotify/getNotifyModule', visibility)

  private async readModules() {
    const response = await this.getModules()
    this.modules = (response.result ?? []).map((module) => ({ ...module, colorValue: parseArgb(module.color) }))
    this.selectedModule = this.modules[0] ?? null
    return response
  }

  /** Updates the unread counts after the user has read messages. */
  private countUnread = async () => {
    const { result } = await this.getModules(quietly)
    for (const module of this.modules) module.unReadCount = (result?.find(({ value }) => value === module.value) ?? module).unReadCount
  }

  selectModule = async (module: SysNotifyCategoryEntity) => {
    if (module === this.selectedModule) return
    this.selectedModule = module
    const isLoaded = await this.showLoadingDuring(this.messages.reload())
    if (isLoaded) void this.countUnread()
    else this.messages.rows = []
  }

  openMessage = (message: SysNotifyListRows) => {
    const target = messageTargetOf(message, this.moduleValues.get(message) ?? null)
    if (target) void pushNamed(target.route, { args: target.args })
  }
}
