import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { showTextToast } from '../../../core/pages/toast'
import { any } from '../../../records/mapping'
import type { SysNotifyConfigBizList, SysNotifyConfigEntity } from '../../../records/messages'

export class SystemMessageSetDetailController extends BaseController<SysNotifyConfigEntity | undefined> {
  /** The record that the settings page holds, so that a change is seen there too. */
  @observable accessor module = this.args ?? null

  notifyConfigDataSave = async (type: SysNotifyConfigBizList, isOn: boolean) => {
    const enablePush = isOn ? 1 : 0
    const { succeeded, msg } = await this.change(any, '/appapi/systemUserConfig/save', {
      params: { bizType: type.bizValue, enablePush },
      onFail: () => {},
    })
    if (succeeded) type.enablePush = enablePush
    showTextToast(msg || (succeeded ? '修改成功' : '修改失败'))
  }
}
