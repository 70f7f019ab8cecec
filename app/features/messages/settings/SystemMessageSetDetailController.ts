import { observable } from 'mobx'
import { BaseController, quietly } from '../../../core/BaseController'
import { showTextToast } from '../../../core/pages/toast'
import { any, list } from '../../../records/mapping'
import { type SysNotifyConfigBizList, SysNotifyConfigEntity } from '../../../records/messages'

export class SystemMessageSetDetailController extends BaseController<SysNotifyConfigEntity | undefined> {
  /** The same object as on the settings page, so that a change is still there when the user opens the module again. */
  @observable accessor module = this.args ?? null

  notifyConfigDataSave = async (type: SysNotifyConfigBizList, isOn: boolean) => {
    const enablePush = isOn ? 1 : 0
    const { succeeded, msg } = await this.change(any, '/appapi/systemUserConfig/save', {
      params: { bizType: type.bizValue, enablePush },
      hasHappened: () => this.isStored({ ...type, enablePush }),
      onFail: () => {},
    })
    if (succeeded) type.enablePush = enablePush
    showTextToast(msg || (succeeded ? '修改成功' : '修改失败'))
  }

  private async isStored({ bizValue, enablePush }: SysNotifyConfigBizList): Promise<boolean> {
    const { result } = await this.getRequest(list(SysNotifyConfigEntity), '/appapi/systemUserConfig/getConfigData', quietly)
    const types = result?.flatMap(({ bizList }) => bizList ?? [])
    return types?.some((type) => type.bizValue === bizValue && type.enablePush === enablePush) ?? false
  }
}
