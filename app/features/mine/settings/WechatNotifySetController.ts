import { observable } from 'mobx'
import { StorageManager } from '../../../core/account/StorageManager'
import { BaseController, quietly } from '../../../core/BaseController'
import { QLYAppLifecycleState } from '../../../core/events'
import { WechatTools } from '../../../services/WechatTools'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'
import { remindersOf } from './remindersOf'

/** Reminders are switched on in WeChat, so their state is read again when the user returns to the app. */
export class WechatNotifySetController extends BaseController<boolean | undefined> {
  @observable accessor isBindMp = this.args === true
  private readonly reminders = remindersOf(this, { isReadLater: true })

  override onInit() {
    this.untilClosed(QLYAppLifecycleState.on((state) => state === 'resumed' && StorageManager.isLoggedIn && void this.reminders.read()))
  }

  toggle = async () => {
    if (!this.isBindMp) return void WechatTools.openWeChatMiniProgram()
    const asks = () => showSelectDialogNew('是否关闭微信通知', { title: '提醒', cancelText: '再想想', sureText: '确认关闭' })
    const hasHappened = async () => (await this.reminders.read()) && !this.isBindMp
    if (!(await this.submit('/appapi/bindMp/closeMsgPush', { asks, hasHappened }))) return
    this.isBindMp = false
    void this.reminders.read(quietly) // because an earlier response may still be in flight
  }
}
