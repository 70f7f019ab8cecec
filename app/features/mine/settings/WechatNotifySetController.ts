import { observable } from 'mobx'
import { StorageManager } from '../../../core/account/StorageManager'
import { BaseController, quietly } from '../../../core/BaseController'
import { QLYAppLifecycleState } from '../../../core/events'
import { WechatTools } from '../../../services/WechatTools'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'
import { createReminderState } from './createReminderState'

/** Reminders are switched on in WeChat, so their state is read again when the user returns to the app. */
export class WechatNotifySetController extends BaseController<boolean | undefined> {
  @observable accessor isBindMp = this.args === true
  private readonly reminders = createReminderState(this, { isManual: true })

  override onInit() {
    this.addCleanup(QLYAppLifecycleState.on((state) => state === 'resumed' && StorageManager.isLoggedIn && void this.reminders.load()))
  }

  toggle = async () => {
    if (!this.isBindMp) return void WechatTools.openWeChatMiniProgram()
    const confirm = () => showSelectDialogNew('是否关闭微信通知', { title: '提醒', cancelText: '再想想', sureText: '确认关闭' })
    const hasHappened = async () => (await this.reminders.load()) && !this.isBindMp
    if (!(await this.submit('/appapi/bindMp/closeMsgPush', { confirm, hasHappened }))) return
    this.isBindMp = false
    void this.reminders.load(quietly) // so that the response to an earlier request is ignored
  }
}
