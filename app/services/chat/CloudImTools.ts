import { compareShallow, observable, reaction } from 'mobx'
import { returnToLogin } from '../../core/account/returnToLogin'
import { StorageManager } from '../../core/account/StorageManager'
import { AccountEnd, ImLoginAccount } from '../../core/events'
import { throttle } from '../../core/helpers/throttle'
import { showTextToast } from '../../core/pages/toast'
import { CommonRequest } from '../../core/requests/CommonRequest'
import { report } from '../../core/running/errorReports'
import { app } from '../../platform/app'
import { ChatCode, type ChatResponse, chat, failure, isFromService, success } from '../../platform/chat'
import { chatPush } from '../../platform/chatPush'
import type { UserLoginEntity } from '../../records/user'
import { countUnreadForTabs, visibleChatTabs } from './countUnreadForTabs'
import { ImPush } from './ImPush'
import { handleNewMessage } from './newMessages'

const appId = Number(import.meta.env.VITE_CHAT_APP_ID)
const logLevel = 3
const maxAttempts = 3
const lastSeat = 6
/** Shortest time between two counts of unread messages. */
const countIntervalMs = 500
/** The delay before a retry, in milliseconds. Short without a connection, because the failed attempt has taken long already. */
const retryDelayAfter = (code: number) => (code === ChatCode.disconnected ? 1000 : 30_000)

const isRefused = ({ code }: ChatResponse) => code === ChatCode.signatureWrong || code === ChatCode.signatureExpired

interface Account {
  userID: string
  userSig: string
  /** 0 is the user's own account, 1 to 6 are the shared customer-service accounts. */
  imIndex: number
}

/** Logs in. Renews a refused signature once, but that of a shared account can't be renewed. */
async function login({ userID, userSig, imIndex }: Account): Promise<ChatResponse> {
  const response = await chat.login(userID, userSig)
  if (!isRefused(response) || imIndex > 0) return response
  const isRenewed = await CommonRequest.getImNewToken()
  const { imUserId, imUserSig } = StorageManager.userLoginEntity ?? {}
  return isRenewed && imUserId && imUserSig ? chat.login(imUserId, imUserSig) : failure(ChatCode.timeout, '')
}

/**
 * Keeps the app logged in to the chat service while a user is logged in: with the user's own account, or temporarily with a
 * shared customer-service account. Logins run one after the other.
 */
class ChatSession {
  /** Whether the user's own account is logged in, and not a shared one. */
  @observable accessor isMainImLogin = false
  private account: Account | null = null
  private latestTask: Promise<unknown> = Promise.resolve()
  /** Incremented with each logout, so that tasks from before the logout stop. */
  private logoutCount = 0
  /** Repeats a failed login. `chat` also reconnects by itself, but not after a refusal, and without calling `finishLogin`. */
  private retryTimer: ReturnType<typeof setTimeout> | undefined
  /** The last error of the service, so that the user sees it only once. */
  private lastShownError = ''
  private tellKickedOffline = async () => {}

  /**
   * Called once per run. `tellKickedOffline` tells the user, who is already on the login page, about a login on another device.
   * It resolves when the user has closed the message.
   */
  start(tellKickedOffline: () => Promise<void>) {
    this.tellKickedOffline = tellKickedOffline
    chat.onMessages({ new: handleNewMessage })
    const countSoon = throttle(() => void this.countUnread(), countIntervalMs)
    chat.onConversations({ totalUnreadChanged: countSoon, syncFinished: countSoon })
    reaction(visibleChatTabs, countSoon, { equals: compareShallow })
    app.onLifecycle((state) => {
      if (state !== 'resumed' && state !== 'paused') return
      ImPush.followLifecycle(state === 'resumed')
      if (state === 'resumed') void this.countUnread()
    })
    AccountEnd.on(() => {
      this.latestTask = this.latestTask.then(chat.forgetAccounts).then(chatPush.forgetTaps).catch(report)
      void this.initIm() // `forgetAccounts` may also have logged out the next user
    })
    reaction(
      () => {
        const { imUserId, imUserSig } = StorageManager.userLoginEntity ?? {}
        return StorageManager.isLoggedIn && imUserSig ? imUserId : null
      },
      (imUserId, previousUserId) => {
        if (imUserId) void this.initIm()
        else if (previousUserId) this.logOut()
      },
      { fireImmediately: true },
    )
  }

  /** Completes signing out a user if the app was closed before that. Otherwise this phone would still get their pushes. */
  stopPushesOf({ imUserId, imUserSig }: UserLoginEntity) {
    if (!imUserId || !imUserSig) return
    chat.pause() // a new connection would log out the user's other device
    void chat.login(imUserId, imUserSig)
    this.latestTask = ImPush.logOut().catch(report)
  }

  /** Logs in the user's own account, unless it is already logged in. */
  initIm = () => this.imLogin(StorageManager.userLoginEntity?.imUserId, StorageManager.userLoginEntity?.imUserSig)

  /**
   * Resolves when the login has succeeded or failed. After a login to the last of the shared accounts, the user's own account logs
   * in again, unless `loginImMainAccount` is false.
   */
  async imLogin(userID?: string | null, userSig?: string | null, { imIndex = 0, loginImMainAccount = true } = {}) {
    if (!userID || !userSig) return
    const { logoutCount } = this
    // Log out at once, because the login can take long. Otherwise a chat that the user opens meanwhile would belong to the
    // previous account.
    if (this.account && this.account.userID !== userID) void chat.logout()
    this.latestTask = this.latestTask
      .then(async () => {
        if (logoutCount === this.logoutCount) await this.logInAccount({ userID, userSig, imIndex })
      })
      .catch(report)
    await this.latestTask
    if (imIndex === lastSeat && loginImMainAccount && logoutCount === this.logoutCount) await this.initIm()
  }

  private async logInAccount(account: Account) {
    const { logoutCount } = this
    clearTimeout(this.retryTimer)
    // Set before the login, so that the unread count of a shared account is not stored as the user's own.
    this.account = account
    this.isMainImLogin = false

    const isReady = await this.initSdk()
    const { data: userID } = await chat.getLoginUser()
    if (logoutCount !== this.logoutCount) return
    if (!isReady) return showTextToast('初始化失败')
    const response = userID === account.userID ? success(undefined) : await login(account)
    if (logoutCount !== this.logoutCount) return

    if (response.code === ChatCode.success) await this.finishLogin(account)
    else if (!isRefused(response)) {
      this.retryTimer = setTimeout(this.logInAgain, retryDelayAfter(response.code))
      if (isFromService(response) && response.desc !== this.lastShownError) showTextToast(response.desc || '聊天登录失败')
      this.lastShownError = response.desc
    } else {
      showTextToast(response.desc)
      if (account.imIndex > 0) return
      returnToLogin()
    }
  }

  private async initSdk(): Promise<boolean> {
    const listener = { kickedOffline: this.kickedOffline, userSigExpired: this.logInAgain }
    for (let attempt = 1; attempt <= maxAttempts; attempt++) {
      const { data: isReady } = await chat.init(appId, logLevel, listener)
      if (isReady) return true
    }
    return false
  }

  private async finishLogin({ imIndex }: Account) {
    this.isMainImLogin = imIndex === 0
    if (imIndex === 0) void ImPush.initImPush()
    ImLoginAccount.fire({ imIndex })
    await this.countUnread()
  }

  private logInAgain = () => {
    if (!this.account?.imIndex) return void this.initIm()
    const { userID, userSig, imIndex } = this.account
    void this.imLogin(userID, userSig, { imIndex, loginImMainAccount: false })
  }

  private countUnread = async () => {
    const { account } = this
    if (!account) return
    const count = account.imIndex > 0 ? (await chat.getTotalUnreadCount()).data : await countUnreadForTabs()
    if (count === null || account !== this.account) return
    if (account.imIndex > 0) StorageManager.serviceUnReadCountChildIm[account.imIndex - 1] = count
    else StorageManager.imUnReadCount = count
  }

  /**
   * The latest login to a shared account ends the previous one. A user who loses a shared account returns to their own, and stays
   * logged in.
   */
  private kickedOffline = async () => {
    if (this.account?.imIndex) {
      showTextToast('该坐席已在其他设备上登录')
      return this.initIm()
    }
    returnToLogin()
    await this.tellKickedOffline()
  }

  /** Logs out of the chat, because the user has logged out. */
  private logOut() {
    this.logoutCount++
    clearTimeout(this.retryTimer)
    this.account = null
    this.isMainImLogin = false
    ImPush.clear()
    this.lastShownError = ''
    chat.pause()
    this.latestTask = ImPush.logOut().catch(report)
  }
}
export const CloudImTools = new ChatSession()
