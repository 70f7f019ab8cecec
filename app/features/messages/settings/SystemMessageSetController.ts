import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { QLYAppLifecycleState } from '../../../core/events'
import { permissionPrompt } from '../../../core/running/permissionPrompt'
import { permissions } from '../../../platform/permissions'
import { list } from '../../../records/mapping'
import { SysNotifyConfigEntity } from '../../../records/messages'

export class SystemMessageSetController extends BaseController {
  @observable accessor areNotificationsAllowed = false
  /** The settings of each module. The page of a module gets its record from this list, and changes that record. */
  @observable accessor modules: SysNotifyConfigEntity[] = []
  readonly config = this.remoteValue(list(SysNotifyConfigEntity), '/appapi/systemUserConfig/getConfigData', {
    method: 'get',
    followsChanges: true,
    onLoaded: (modules) => {
      if (this.modules.length > 0) this.updateModules(modules)
      else this.modules = modules
    },
  })

  /** Updates the records instead of replacing them, because the page of a module may be open. */
  private updateModules(modules: SysNotifyConfigEntity[]) {
    const [shownTypes, storedTypes] = [this.modules, modules].map((moduleList) => moduleList.flatMap(({ bizList }) => bizList ?? []))
    for (const type of shownTypes!) type.enablePush = (storedTypes!.find(({ bizValue }) => bizValue === type.bizValue) ?? type).enablePush
  }

  override onInit() {
    void this.getNotice()
    this.addCleanup(QLYAppLifecycleState.on(this.getNotice))
  }

  private readonly getNotice = async () => {
    this.areNotificationsAllowed = ['granted', 'limited'].includes(await permissions.status('notification'))
  }

  /**
   * Asks for permission if that is still possible, otherwise opens the phone's settings. Called on a tap, because some browsers
   * don't ask without one.
   */
  allowNotifications = async () => {
    const canBeAsked = (await permissions.status('notification')) === 'denied'
    await (canBeAsked ? permissionPrompt.during(permissions.request('notification')) : permissions.openAppSettings())
    await this.getNotice()
  }
}
