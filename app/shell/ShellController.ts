import { compareShallow, reaction } from 'mobx'
import { accountStore, isSigningOut } from '../core/account/accountStore'
import { returnToLogin } from '../core/account/returnToLogin'
import { StorageManager } from '../core/account/StorageManager'
import { BaseController, quietly } from '../core/BaseController'
import { CheckVersionUpdate, GoHome, ImEnter, ImRefresh, LoginInvalid, QLYAppLifecycleState, RefreshLegalList } from '../core/events'
import { navigator, pushNamed } from '../core/pages/navigator'
import { toasts } from '../core/pages/toast'
import { CommonRequest } from '../core/requests/CommonRequest'
import { QLYNetwork } from '../core/requests/QLYNetwork'
import { permissionPrompt } from '../core/running/permissionPrompt'
import { app, type Lifecycle } from '../platform/app'
import type { Conversation } from '../platform/chat'
import { any } from '../records/mapping'
import { showSureDialogNew } from '../ui/dialogs/showSureDialogNew'
import { NoticeAtStart } from './notice/NoticeAtStart'
import { fetchTabPages, type Tab, tabsFor } from './tabs'
import { VersionUpdate } from './update/VersionUpdate'

/** Interval for loading the permissions until they are known. */
const permissionsRetryMs = 5000
/** Storage key of the unread count. The next start shows that count until the chat service has counted. */
const unreadKey = 'unread'

/** The main page's controller. It handles whatever can happen on any page: a lost login, notifications, updates and notices. */
export class ShellController extends BaseController {
  readonly update = new VersionUpdate()
  private readonly notice = new NoticeAtStart(this, this.update)

  get tabs(): Tab[] {
    return tabsFor(StorageManager.permissionKeys)
  }

  get selectedTab(): Tab {
    return this.tabs[StorageManager.currentTabIndex] ?? this.tabs[0]!
  }

  override onInit() {
    this.addCleanup(LoginInvalid.on(jumpToLogin))
    this.addCleanup(ImEnter.on(this.openNotifiedChat))
    this.addCleanup(GoHome.on(() => this.selectTab(this.tabs[0]!)))
    this.addCleanup(
      CheckVersionUpdate.on((reason) => void this.update.check(reason === 'compelUpdate' ? { compelUpdate: true } : { showToast: true })),
    )
    this.addCleanup(reaction(() => this.tabs, this.keepSelectedTab, { equals: compareShallow }))
    this.addCleanup(reaction(() => this.mustChangePassword, this.openPasswordPage))
    this.addCleanup(app.onLifecycle(this.handleLifecycle))
    this.addCleanup(app.onOnline((isOnline) => isOnline && this.refresh()))
    StorageManager.imUnReadCount ||= Number(accountStore.get(unreadKey))
    this.addCleanup(app.onLeaving(() => void accountStore.set(unreadKey, StorageManager.imUnReadCount)))
    this.refresh()
    this.pollWhileVisible(permissionsRetryMs, this.loadPermissions)
    void CommonRequest.getImNewToken()
    this.remindOfOtherDevice()
    requestIdleCallback(() => void fetchTabPages().then(() => navigator.fetchPages()))
  }

  selectTab = (tab: Tab) => {
    const index = this.tabs.indexOf(tab)
    if (index !== StorageManager.currentTabIndex) {
      StorageManager.currentTabIndex = index
      RefreshLegalList.fire('refresh')
    }
    if (tab.id === 'groupChat') ImRefresh.fire('imUpdate')
  }

  /** Keeps the user's tab selected when a change of permissions adds or removes other tabs. */
  private keepSelectedTab = (tabs: Tab[], previousTabs: Tab[]) => {
    const selectedTab = previousTabs[StorageManager.currentTabIndex]!
    StorageManager.currentTabIndex = Math.max(0, tabs.indexOf(selectedTab))
  }

  /** Runs at start, when the app returns to the foreground, and when the phone is back online. */
  private refresh() {
    if (StorageManager.agreePrivacy !== null) void QLYNetwork.request(any, '/appapi/device/onlineMsg', { method: 'post' })
    void this.update.check()
    void this.notice.check()
    void CommonRequest.getCommonConfig()
    void CommonRequest.getPermissionList()
  }

  /** Resolves to whether the permissions are known. Loads them if they are missing, because most tabs are hidden without them. */
  private loadPermissions = async () => {
    if (!StorageManager.permissionKeys) await CommonRequest.getPermissionList(quietly)
    return StorageManager.permissionKeys !== null
  }

  /** False during an update, because the password page can't be left and would cover an update that may be forced. */
  private get mustChangePassword() {
    return StorageManager.commonConfigEntity?.isUpdatePass === true && !this.update.isOnScreen
  }
  private openPasswordPage = (isDue: boolean) => isDue && void pushNamed('/modifyLoginPassWord', { args: true })

  private handleLifecycle = (state: Lifecycle) => {
    if (state === 'paused') QLYAppLifecycleState.fire('paused')
    if (state !== 'resumed' || permissionPrompt.isRequestingPermission || this.update.isDownloading) return
    QLYAppLifecycleState.fire('resumed')
    this.refresh()
  }

  /** Opens the chat of a tapped notification. */
  private openNotifiedChat = async (conversation: Conversation) => {
    const isGroup = conversation.groupID !== null
    const tab = this.tabs.find(({ id }) => id === (isGroup ? 'groupChat' : 'privateChat'))
    if (tab) this.selectTab(tab)
    const { openConversation, readConversation } = await import('../features/chat/shared/openConversation')
    void openConversation(isGroup ? await readConversation(conversation) : conversation)
  }

  private remindOfOtherDevice() {
    if (!StorageManager.userLoginEntity?.loginInfo) return
    void showSureDialogNew('异地登录提醒', { sureText: '我知道了！' })
    void StorageManager.updateUser({ loginInfo: null })
  }
}

/** Opens the login page after the login was lost. Removes failure toasts, because the lost login caused those failures. */
function jumpToLogin(message: string | null) {
  if (!StorageManager.isLoggedIn) return
  const wasSigningOut = isSigningOut.get()
  returnToLogin()
  toasts.removeErrors()
  if (message && !wasSigningOut) void showSureDialogNew(message, { title: '温馨提示' })
}
