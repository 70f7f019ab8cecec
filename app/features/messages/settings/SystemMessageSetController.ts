import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { QLYAppLifecycleState } from '../../../core/events'
import { permissions } from '../../../platform/permissions'
import { list } from '../../../records/mapping'
import { SysNotifyConfigEntity } from '../../../records/messages'

export class SystemMessageSetController extends BaseController {
  /** The phone shows the app's notifications. */
  @observable accessor isNotified = false
  @observable accessor modules: SysNotifyConfigEntity[] = []

  override onInit() {
    void this.getNotice()
    this.readPage(this.getSysNotifyingList)
    this.untilClosed(QLYAppLifecycleState.on(this.getNotice))
  }

  readonly getSysNotifyingList = async () => {
    const { result } = await this.getRequest(list(SysNotifyConfigEntity), '/appapi/systemUserConfig/getConfigData')
    if (result) this.modules = result
  }

  private readonly getNotice = async () => {
    this.isNotified = ['granted', 'limited'].includes(await permissions.status('notification'))
  }

  openPhoneSettings = async () => {
    await permissions.openAppSettings()
    await this.getNotice()
  }
}
