import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { QLYAppLifecycleState } from '../../../core/events'
import { permissionPrompt } from '../../../core/running/permissionPrompt'
import { permissions } from '../../../platform/permissions'
import { list } from '../../../records/mapping'
import { SysNotifyConfigEntity } from '../../../records/messages'

export class SystemMessageSetController extends BaseController {
  /** The phone shows the app's notifications. */
  @observable accessor isNotified = false
  /** The page of each writes into it. */
  @observable accessor modules: SysNotifyConfigEntity[] = []
  readonly config = this.answerOf(list(SysNotifyConfigEntity), '/appapi/systemUserConfig/getConfigData', {
    method: 'get',
    followsChanges: true,
    take: (modules) => {
      if (this.modules.length > 0) this.renew(modules)
      else this.modules = modules
    },
  })

  /** The records stay, since the page of one may be open. */
  private renew(modules: SysNotifyConfigEntity[]) {
    const [shown, stored] = [this.modules, modules].map((all) => all.flatMap(({ bizList }) => bizList ?? []))
    for (const type of shown!) type.enablePush = (stored!.find(({ bizValue }) => bizValue === type.bizValue) ?? type).enablePush
  }

  override onInit() {
    void this.getNotice()
    this.untilClosed(QLYAppLifecycleState.on(this.getNotice))
  }

  private readonly getNotice = async () => {
    this.isNotified = ['granted', 'limited'].includes(await permissions.status('notification'))
  }

  /** What can still be asked is asked: some browsers do so only at a tap. */
  allowNotifications = async () => {
    const canBeAsked = (await permissions.status('notification')) === 'denied'
    await (canBeAsked ? permissionPrompt.during(permissions.request('notification')) : permissions.openAppSettings())
    await this.getNotice()
  }
}
